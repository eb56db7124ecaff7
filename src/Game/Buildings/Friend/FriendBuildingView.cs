using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows what the visits of friends bring.</summary>
public sealed class FriendBuildingView(BuildingViewParts parts) : BuildingView(parts), IGridTileViewTemplate<FriendBuilding>
{
    protected override Colour UnderlayColor => new(0.8f, 0.3f, 0.8f, 0.7f);

    public static GridTileView Create(IGridObject tile) => BuildingViewTemplate.Create(tile, parts => new FriendBuildingView(parts));

    private FriendBuilding FriendBuilding => (FriendBuilding)Building;

    protected override void Subscribe()
    {
        base.Subscribe();
        FriendBuilding.FriendBuildingFriendPointsCollectedEvent += OnFriendPointsCollected;
    }

    protected override void Unsubscribe()
    {
        FriendBuilding.FriendBuildingFriendPointsCollectedEvent -= OnFriendPointsCollected;
        base.Unsubscribe();
    }

    private void OnFriendPointsCollected(int amount)
    {
        PlingManager.ShowCurrencyPlings(PlingParent, new Currency(CurrencyType.FriendPoint, amount), xpMultiplier: 1);
        AudioManager.PlayClip(Clip.CollectCoinsCash);
        Bounce();
    }
}
