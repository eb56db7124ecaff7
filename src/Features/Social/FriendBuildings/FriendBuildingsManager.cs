using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>
/// Friend buildings on visited islands: the visitor collects friend points there, and at the same time leaves a gift for the owner.
/// </summary>
public sealed class FriendBuildingsManager : IGameFeature<FriendBuildingsManager>
{
    private const string InteractionsKey = "FriendBuildingInteractions";
    private const string FormerBuildingsKey = "FormerBuildings";
    private const int VideoMultiplier = 2;

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly SocialFeaturesManager _social;
    private readonly Dictionary<string, FriendBuildingInteractions> _interactions;

    // The friend points for each gift at buildings that the player has removed. Visitors can still leave gifts there while they see an
    // older save.
    private readonly Dictionary<string, int> _formerBuildings;

    // The friend at whose buildings the player has collected. The friendship may end before the visit does.
    private Friend? _collectedFrom;

    private FriendBuildingsManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _social = game.SocialFeaturesManager;
        _interactions = storage.GetDictionaryModels(InteractionsKey, node => new FriendBuildingInteractions(node));
        _formerBuildings = storage.GetDictionary<int>(FormerBuildingsKey);
        _social.VisitingModule.VisitingStartedEvent += OnVisitingStarted;
    }

    /// <summary>Raised with the friend points that the player has just collected at a building.</summary>
    public event Action<Reward>? InteractedWithBuildingEvent;

    public static string StorageKey => "FriendBuildingsManager";

    /// <summary>The friend points that the player has collected during this visit.</summary>
    public long CollectedFriendPointsWhileVisiting { get; private set; }

    // Null if the player visits a stranger, or the dummy friend, who isn't on the server.
    private Friend? VisitedFriend =>
        _social.FriendsModule.GetFriend(_game.IslandsManager.IslandsVisitingData?.UserId ?? "")
            is { IsRealFriend: true, FriendStatus: EGameFriendStatus.Friends } friend ? friend : null;

    public static FriendBuildingsManager Create(StorageDictionary node, Game game) => new(node, game);

    /// <summary>Whether the player can collect friend points at a building of the visited friend.</summary>
    public bool CanInteractWithBuilding(VisitingFriendBuilding building) =>
        VisitedFriend is { } friend && CanInteractWithBuilding(friend.UserId, building);

    /// <summary>Whether the cooldown of a building has ended.</summary>
    public bool CanInteractWithBuilding(string userId, VisitingFriendBuilding building) =>
        !_interactions.TryGetValue(userId, out var known) || known.CanInteractWithBuilding(building);

    /// <summary>The friend points that the player has collected on an island of the visited friend and can't collect again yet.</summary>
    public long GetCollectedFriendPointsOnIsland(IslandId islandId) =>
        VisitedFriend is { } friend ? CountFriendPoints(islandId, building => !CanInteractWithBuilding(friend.UserId, building)) : 0;

    /// <summary>All friend points that the friends of the visited player can collect on an island.</summary>
    public long GetFriendPointsOnIsland(IslandId islandId) =>
        Friend.IsDummyFriend(_game.IslandsManager.IslandsVisitingData?.UserId ?? "") ? 0 : CountFriendPoints(islandId, _ => true);

    public void InteractWithBuildingAndEarnReward(VisitingFriendBuilding building)
    {
        if (VisitedFriend is not { } friend || !CanInteractWithBuilding(building))
        {
            Log.Error($"[{nameof(FriendBuildingsManager)}]: Trying to interact with building, but interaction is not allowed.");
            return;
        }
        if (!_interactions.TryGetValue(friend.UserId, out var interactions))
            _interactions.Add(friend.UserId, interactions = new FriendBuildingInteractions(new StorageDictionary()));
        _collectedFrom = friend;
        interactions.SetLastInteractionTime(building);
        _social.FriendsModule.SendGift(
            friend, FriendGiftType.FriendBuildingInteraction, building.InteractionCooldown, building.UniqueIdentifier);
        var reward = new Reward(building.InteractionReward);
        _game.RewardDistributor.AddPendingReward(
            reward, BuildingObtainSource.Unknown, CurrenciesEarnedReason.FriendBuilding, earnSource: building);
        CollectedFriendPointsWhileVisiting += building.InteractionReward.Value;
        InteractedWithBuildingEvent?.Invoke(reward);
    }

    /// <summary>
    /// Requests the popup that shows what the player has collected during this visit, and offers to double it. Returns false if nothing was
    /// collected, or if the popup was requested already.
    /// </summary>
    public bool TryRequestFriendBuildingRewardPopup([NotNullWhen(true)] out FriendBuildingRewardPopupRequest? request)
    {
        request = null;
        if (_collectedFrom is not { } friend || CollectedFriendPointsWhileVisiting == 0)
            return false;
        var collected = new Currency(CurrencyType.FriendPoint, CollectedFriendPointsWhileVisiting);
        CollectedFriendPointsWhileVisiting = 0;
        var reward = new VideoMultipliedReward(
            _game.Ads.VideoAds1Manager, collected * VideoMultiplier, VideoMultiplier, VideoSource.DoubleFriendBuildingReward, _game.XPLevel);

        // The collected half was paid at the buildings, so only the other half is added. The popup shows the flying icons for both.
        reward.RewardMultipliedEvent += () =>
        {
            _game.Balance.EarnCurrencies(
                new Currencies(reward.DividedCurrency), CurrenciesEarnedReason.FriendBuilding, new FlyingCurrenciesData(amountOfFlyingCurrencies: 0));
            _game.SaveSoon();
        };
        _game.PopupManager.RequestInActiveSequence(request = new FriendBuildingRewardPopupRequest(friend, reward));
        return true;
    }

    public void OnGameStarted()
    {
        _game.IslandsManager.BuildingRemovedEvent += (building, _) => OnBuildingRemoved(building);
        _social.FriendsModule.FriendsPulledEvent += _ => CollectAtFormerBuildings();
    }

    public void Release() => _social.VisitingModule.VisitingStartedEvent -= OnVisitingStarted;

    public StorageDictionary Serialize()
    {
        _storage.Set(InteractionsKey, _interactions);
        _storage.Set(FormerBuildingsKey, _formerBuildings);
        return _storage;
    }

    private long CountFriendPoints(IslandId islandId, Func<VisitingFriendBuilding, bool> predicate) =>
        _game.IslandsManager.GetVisitingIsland(islandId)?.IsometricGrid.GetGridObjects<VisitingFriendBuilding>().Where(predicate)
            .Sum(building => building.InteractionReward.Value) ?? 0;

    private void OnVisitingStarted(IslandsVisitingData data) => CollectedFriendPointsWhileVisiting = 0;

    private void OnBuildingRemoved(IBuilding building)
    {
        if (building is not FriendBuilding former)
            return;
        _formerBuildings[former.UniqueIdentifier] = former.OwnerReward;
        CollectAtFormerBuildings();
    }

    private void CollectAtFormerBuildings()
    {
        foreach (var (building, points) in _formerBuildings)
            _social.FriendsModule.RedeemGifts(
                [.. _social.FriendsModule.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, building)], points);
    }
}
