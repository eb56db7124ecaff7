using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Offers to a friend what the building has for him.</summary>
public sealed class VisitingFriendBuildingView(VisitingBuildingViewParts parts)
    : VisitingBuildingView(parts), IGridTileViewTemplate<VisitingFriendBuilding>
{
    private FriendBuildingsManager _friendBuildings = null!;
    private GridTileIconManager _icons = null!;
    private PlingManager _plings = null!;

    private VisitingFriendBuilding Building => (VisitingFriendBuilding)GridObject;

    public static new GridTileView Create(IGridObject tile) => Create(tile, parts => new VisitingFriendBuildingView(parts));

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        _friendBuildings = gridTileViewDependencies.Get<FriendBuildingsManager>();
        _plings = Object.Add(new PlingManager { Renderer = RendererGroup!.MainRenderer });
        _icons = Object.Add(new GridTileIconManager());
        _icons.Initialize(overlayManager);
        UpdateBalloon();
    }

    public override void OnPressed()
    {
        if (_friendBuildings.CanInteractWithBuilding(Building))
            Collect();
        base.OnPressed();
    }

    private void UpdateBalloon()
    {
        if (_friendBuildings.CanInteractWithBuilding(Building))
        {
            _icons.SetIcon<CollectSharedBalloon>(GridTileIconType.CollectShared, withPriority: true)
                .Initialize(Building.InteractionReward, Collect);
        }
        else
        {
            _icons.RemoveIcon(GridTileIconType.CollectShared);
        }
    }

    private void Collect()
    {
        _friendBuildings.InteractWithBuildingAndEarnReward(Building);
        _plings.ShowCurrencyPlings(PlingParent, Building.InteractionReward, xpMultiplier: 1, Clip.CollectCoinsCash);
        UpdateBalloon();
    }
}
