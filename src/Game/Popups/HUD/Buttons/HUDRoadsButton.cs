using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Starts drawing roads. The badge marks new types of road, once their flying pictures have arrived.</summary>
public sealed class HUDRoadsButton : HUDButton, IHUDPart
{
    private readonly RoadsManager _roadsManager;
    private readonly CurrencyAnimationTarget _target;

    public HUDRoadsButton(GameStage stage)
        : base("road", caption: "hud_roads")
    {
        _roadsManager = stage.Game.RoadsManager;
        Button.Clicked += () =>
        {
            if (stage.Game.IslandsManager.CurrentIsland is IRoadBuilderIsland { RoadBuilder: var roads })
                roads.StartProcess(RoadType.Road);
        };
        _target = CurrencyAnimationTarget.Create(Button, Button);
        _target.FlyingCurrencyFinishedPlayingEvent += _ => UpdateBadge();
        Listen(OnNewRoadTypesChanged, on => _roadsManager.NewRoadTypesChangedEvent += on, on => _roadsManager.NewRoadTypesChangedEvent -= on);
        UpdateBadge();
    }

    public static HUDPlacement Place => new(HUDCorner.Building, 10, HUDRegionType.RoadsButton);

    // Only in the HUD around this button, because event islands have another one. OnFirstFrame would be too late: if the game starts on the
    // world map, where the button is hidden, it isn't called until the player opens an island.
    protected override void OnCreated() =>
        Object.GetInParents<HUDView>()!.FlyingPictureTargets.BuildingTargets[BuildingSource.Road] = _target;

    private void OnNewRoadTypesChanged()
    {
        if (!_roadsManager.HasNewRoads)
            UpdateBadge();
    }

    private void UpdateBadge() => Badge.Object.IsActive = _roadsManager.HasNewRoads;
}
