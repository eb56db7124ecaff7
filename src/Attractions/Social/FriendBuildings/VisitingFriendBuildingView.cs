using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Offers to a friend what the building has for him.</summary>
public sealed class VisitingFriendBuildingView : VisitingBuildingView, IGridTileViewTemplate<VisitingFriendBuilding>
{
    private readonly VisitingFriendBuilding _building;
    private readonly GridTileIconManager _icons = new();
    private readonly PlingManager _plings;
    private FriendBuildingsManager? _friendBuildings;

    private VisitingFriendBuildingView(VisitingFriendBuilding building)
        : base(building)
    {
        _building = building;
        _plings = Object.Add(new PlingManager(RendererGroup!.MainRenderer));
        Object.Add(_icons);
    }

    private bool CanCollect => _friendBuildings?.CanInteractWithBuilding(_building) == true;

    public static new GridTileView Create(IGridObject tile) => new VisitingFriendBuildingView((VisitingFriendBuilding)tile);

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        _friendBuildings = gridTileViewDependencies.Get<FriendBuildingsManager>();
        _icons.Initialize(overlayManager);
        UpdateBalloon();
    }

    public override void OnPressed()
    {
        if (CanCollect)
            Collect();
        base.OnPressed();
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

    private void Collect()
    {
        _friendBuildings!.InteractWithBuildingAndEarnReward(_building);
        _plings.ShowCurrencyPlings(PlingParent, _building.InteractionReward, xpMultiplier: 1, Clip.CollectCoinsCash);
        UpdateBalloon();
    }
}
