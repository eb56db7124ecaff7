using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>
/// Gives a reward to players who began to play early, or who get it as a store product. It waits until the initial tutorial is finished.
/// </summary>
public sealed class PreOrderRewardDistributor : IGameFeature<PreOrderRewardDistributor>, IProductConsumer
{
    private const string PreOrderRewardDistributedKey = "PreOrderRewardDistributed";
    private const string PendingRewardKey = "PendingReward";

    private readonly StorageDictionary _storage;
    private readonly PopupManager _popupManager;
    private readonly BuildingPropertiesList _buildings;
    private readonly RewardDistributor _rewardDistributor;
    private readonly TutorialIntermediary _tutorials;
    private bool _isDistributed;
    private Reward _pendingReward;
    private ReceiveRewardPopupRequest? _popupRequest;

    public PreOrderRewardDistributor(
        StorageDictionary storage, PreOrderRewardProperties properties, PopupManager popupManager, BuildingPropertiesList buildings,
        RewardDistributor rewardDistributor, GameStats gameStats, TutorialIntermediary tutorials)
    {
        _storage = storage;
        _popupManager = popupManager;
        _buildings = buildings;
        _rewardDistributor = rewardDistributor;
        _tutorials = tutorials;
        _isDistributed = storage.Get(PreOrderRewardDistributedKey, false);
        _pendingReward = storage.GetReward(PendingRewardKey, buildings);
        if (!_isDistributed && IsEarlyPlayer(properties, gameStats))
            AddPreOrderReward(properties.Reward);
        TryEarnReward();
        tutorials.TutorialFinishedEvent += _ => TryEarnReward();
    }

    public static string StorageKey => "PreOrderRewardDistributor";

    public static PreOrderRewardDistributor Create(StorageDictionary node, Game game) => new(
        node, game.Properties.PreOrderRewardProperties, game.PopupManager, game.Properties.BuildingPropertiesList,
        game.RewardDistributor, game.GameStats, game.TutorialIntermediary);

    public bool CanConsumeProduct(KORV2StoreProduct product) => product.Category is StoreProductCategory.PreOrderReward;

    public void TryConsumeProduct(KORV2StoreProduct product, Action onConsumed)
    {
        if (product.ToReward(_buildings) is not { } reward)
        {
            Log.Error($"Product could not be converted to a valid reward: {product.Identifier}");
            return;
        }
        AddPreOrderReward(reward);
        onConsumed();
        TryEarnReward();
    }

    /// <summary>Keeps a reward until the player can receive it.</summary>
    public void AddPreOrderReward(Reward reward)
    {
        _isDistributed = true;
        _pendingReward += reward;
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(PreOrderRewardDistributedKey, _isDistributed);
        _storage.SetOrRemove(PendingRewardKey, _pendingReward, remove: _pendingReward.IsEmpty);
        return _storage;
    }

    private static bool IsEarlyPlayer(PreOrderRewardProperties properties, GameStats gameStats) =>
        properties.RewardByInstallingPlatforms.Contains(QVBGameConstants.CurrentPlatformType)
        && gameStats.FirstDateTimePlayed <= properties.RewardByInstallingEndDate;

    private void TryEarnReward()
    {
        var reward = _pendingReward;
        if (reward.IsEmpty || !_tutorials.InitialTutorialFinished || _popupManager.IsPopupRequested(_popupRequest))
            return;
        if (reward.ContainsOnlyTreasureChests)
        {
            _pendingReward = new Reward();
            _rewardDistributor.AddPendingReward(reward, BuildingObtainSource.PreOrder, CurrenciesEarnedReason.PreOrder, earnSource: this);
            return;
        }
        _popupRequest = new ReceiveRewardPopupRequest(
            reward, CurrenciesEarnedReason.PreOrder, BuildingObtainSource.PreOrder, Localization.Key("preregistration_reward_message"),
            onCollect: OnCollected);
        _popupManager.RequestInActiveSequence(_popupRequest);
    }

    // Another reward may have been added while the popup was open.
    private void OnCollected(Reward reward)
    {
        _pendingReward -= reward;
        _popupRequest = null;
        TryEarnReward();
    }
}
