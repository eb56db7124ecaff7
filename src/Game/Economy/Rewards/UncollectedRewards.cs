using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// All that the player was given and hasn't taken yet. Whoever gives him something hands it over here and forgets it: from then on it is
/// saved, has its window, and is paid once. A window that wasn't closed before the game ended comes again with the next start.
/// </summary>
public sealed class UncollectedRewards(
    StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings, PopupManager popupManager, Action saveSoon)
    : IGameFeature<UncollectedRewards>
{
    private const string RewardsKey = "Rewards";

    private readonly List<UncollectedReward> _rewards = storage.GetModels(RewardsKey, node => new UncollectedReward(node, buildings));

    public static string StorageKey => "UncollectedRewards";

    public static UncollectedRewards Create(StorageDictionary node, Core.Game game) =>
        new(node, game.Properties.BuildingPropertiesList, game.PopupManager, game.SaveSoon);

    /// <param name="text">The key of what the window says; otherwise it finds something general.</param>
    /// <param name="earnSource">The object of the game that gives it, from which its pictures fly.</param>
    /// <param name="isExpected">The player has just pressed for it: its window opens on top of all others, which else come first.</param>
    public void Give(
        Reward reward, CurrenciesEarnedReason reason, BuildingObtainSource source, string? text = null, object? earnSource = null,
        bool isExpected = false)
    {
        if (reward.IsEmpty)
            return;
        var uncollected = new UncollectedReward(new PendingReward(reward, source, reason, XpMultiplier: 1, earnSource), text);
        _rewards.Add(uncollected);
        Show(uncollected, isExpected);
        saveSoon();
    }

    public void OnGameStarted()
    {
        foreach (var reward in _rewards.Where(reward => !popupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.Reward == reward.Pending.Reward)).ToList())
            Show(reward, isExpected: false);
    }

    public StorageDictionary Serialize()
    {
        storage.Set(RewardsKey, _rewards.ToArray());
        return storage;
    }

    private void Show(UncollectedReward uncollected, bool isExpected)
    {
        var pending = uncollected.Pending;
        var request = new ReceiveRewardPopupRequest(
            pending.Reward, pending.CurrenciesEarnedReason, pending.BuildingObtainSource,
            uncollected.Text == null ? null : Localization.Key(uncollected.Text), pending.EarnSource, _ => _rewards.Remove(uncollected));
        if (isExpected)
            popupManager.RequestInActiveSequence(request);
        else
            popupManager.RequestSinglePopup(request);
    }
}
