using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>A friend building on a visited island, where the visitor can collect friend points.</summary>
public sealed class VisitingFriendBuildingView : VisitingBuildingView, IGridTileViewTemplate<VisitingFriendBuilding>
{
    private readonly VisitingFriendBuilding _building;
    private readonly GridTileIconManager _icons;
    private readonly PlingManager _plings;
    private readonly FriendBuildingsManager _friendBuildings;

    private VisitingFriendBuildingView(VisitingFriendBuilding building, IsometricGridView grid)
        : base(building, grid)
    {
        (_building, _friendBuildings) = (building, grid.Dependencies.Get<FriendBuildingsManager>());
        _plings = Object.Add(new PlingManager(RendererGroup!.MainRenderer));
        _icons = Object.Add(new GridTileIconManager(grid.OverlayManager));
    }

    private bool CanCollect => _friendBuildings.CanInteractWithBuilding(_building);

    public static new GridTileView Create(IGridObject tile, IsometricGridView grid) =>
        new VisitingFriendBuildingView((VisitingFriendBuilding)tile, grid);

    public override void OnPressed()
    {
        // Lost drivers ask for buildings, and the balloons are hidden meanwhile. Then the click is only an answer.
        if (IsometricGridView.OverlayManager.VisibilityHandler.IsVisible)
            Collect();
        base.OnPressed();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UpdateBalloon();
    }

    private void UpdateBalloon()
    {
        if (CanCollect)
        {
            _icons.SetIcon<CollectSharedBalloon>(GridTileIconType.CollectShared, withPriority: true)
                .Initialize(_building.InteractionReward, Collect);
        }
        else
        {
            _icons.RemoveIcon(GridTileIconType.CollectShared);
        }
    }

    // The balloon may be out of date, because the player can end the friendship during the visit.
    private void Collect()
    {
        if (CanCollect)
        {
            _friendBuildings.InteractWithBuildingAndEarnReward(_building);
            _plings.ShowCurrencyPlings(PlingParent, _building.InteractionReward, xpMultiplier: 1, Clip.CollectCoinsCash);
        }
        UpdateBalloon();
    }
}
