using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A friend building of the player. Visitors leave gifts there, which the player collects with a click.</summary>
public sealed class FriendBuildingView : BuildingView, IGridTileViewTemplate<FriendBuilding>
{
    private readonly FriendBuilding _building;
    private readonly SocialFeaturesManager _social;
    private readonly FriendsModule _friends;

    private FriendBuildingView(FriendBuilding building, IsometricGridView grid)
        : base(building, grid)
    {
        var social = grid.Dependencies.Get<SocialFeaturesManager>();
        var friends = social.FriendsModule;
        _building = building;
        _social = social;
        _friends = friends;
        Listen(UpdateGifts, on => friends.StateChangedEvent += on, on => friends.StateChangedEvent -= on);
        Listen(
            OnFriendPointsCollected,
            on => building.FriendBuildingFriendPointsCollectedEvent += on,
            on => building.FriendBuildingFriendPointsCollectedEvent -= on);
    }

    protected override Colour UnderlayColor => new(0.8f, 0.3f, 0.8f, 0.7f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new FriendBuildingView((FriendBuilding)tile, grid);

    private List<FriendGift> Gifts =>
        [.. _friends.GetUnredeemedGifts(FriendGiftType.FriendBuildingInteraction, _building.UniqueIdentifier)];

    // A click on the building collects the gifts, like a click on the balloon.
    public override void OnPressed()
    {
        if (Gifts.Count > 0)
            CollectGifts();
        else
            base.OnPressed();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UpdateGifts();
    }

    private void UpdateGifts()
    {
        if (Gifts is { Count: > 0 } gifts)
        {
            GridTileIconManager.SetIcon<CollectGiftBalloon>(GridTileIconType.CollectGift, withPriority: true)
                .Initialize(_social.GetProfileData(gifts[0].InitiatorUserId), CollectGifts);
        }
        else
        {
            GridTileIconManager.RemoveIcon(GridTileIconType.CollectGift);
        }
    }

    private void CollectGifts() => _friends.RedeemGifts(Gifts, _building.OwnerReward, _building);

    private void OnFriendPointsCollected(int amount)
    {
        PlingManager.ShowCurrencyPlings(PlingParent, new Currency(CurrencyType.FriendPoint, amount), xpMultiplier: 1);
        AudioManager.PlayClip(Clip.CollectCoinsCash);
        Bounce();
    }
}
