using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>
/// Keeps the rewards that the player hasn't collected yet. Features only have to pass a reward to this class. From then on it is saved,
/// shown in a popup, and paid once when the popup closes. If the game ends before, the popup opens again at the next start.
/// </summary>
public sealed class UncollectedRewards : IGameFeature<UncollectedRewards>
{
    private const string RewardsKey = "Rewards";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly List<UncollectedReward> _rewards;

    private UncollectedRewards(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _rewards = storage.GetModels(RewardsKey, node => new UncollectedReward(node, game.Properties.BuildingPropertiesList));
        game.PopupManager.PopupEndedEvent += Pay;
    }

    public static string StorageKey => "UncollectedRewards";

    public static UncollectedRewards Create(StorageDictionary node, Game game) => new(node, game);

    /// <param name="text">The key of the text in the popup, or null for a general text.</param>
    /// <param name="isExpected">Whether the player has just clicked to get this reward. Its popup then opens in front of the others instead
    /// of after them.</param>
    /// <param name="onCollect">Called when the player collects the reward, unless the game has ended before.</param>
    public void Give(
        Reward reward, CurrenciesEarnedReason reason, BuildingObtainSource source, string? text = null, bool isExpected = false,
        Action? onCollect = null)
    {
        if (reward.IsEmpty)
            return;
        var uncollected = new UncollectedReward(new PendingReward(reward, source, reason, XpMultiplier: 1, EarnSource: null), text);
        _rewards.Add(uncollected);
        Show(uncollected, isExpected, onCollect);
        _game.SaveSoon();
    }

    public void OnGameStarted()
    {
        foreach (var reward in _rewards.Where(reward => !_game.PopupManager.IsPopupRequested<ReceiveRewardPopupRequest>(
            request => request.Reward == reward.Pending.Reward)).ToList())
            Show(reward, isExpected: false);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(RewardsKey, _rewards.ToArray());
        return _storage;
    }

    private void Show(UncollectedReward uncollected, bool isExpected, Action? onCollect = null)
    {
        var pending = uncollected.Pending;

        // The reward may have been saved by a version that had another text for it.
        var text = uncollected.Text is { } key && Localization.ContainsKey(key) ? Localization.Key(key) : null;
        var request = new ReceiveRewardPopupRequest(
            pending.Reward, pending.CurrenciesEarnedReason, pending.BuildingObtainSource, text,
            onCollect: _ =>
            {
                _rewards.Remove(uncollected);
                onCollect?.Invoke();
            });
        if (isExpected)
            _game.PopupManager.RequestInActiveSequence(request);
        else
            _game.PopupManager.RequestSinglePopup(request);
    }

    private void Pay(PopupRequest ended)
    {
        if (ended is ReceiveRewardPopupRequest request)
            _game.RewardDistributor.AddPendingReward(
                request.Reward, request.BuildingObtainSource, request.CurrenciesEarnedReason, earnSource: request.EarnSource);
    }
}
