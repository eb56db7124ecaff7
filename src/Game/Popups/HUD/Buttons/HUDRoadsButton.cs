using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Lets the player draw roads. Its badge tells of new kinds, as soon as they have flown here.</summary>
public sealed class HUDRoadsButton : HUDButton, IHUDPart
{
    private readonly RoadsManager _roadsManager;

    private HUDRoadsButton(GameStage stage)
        : base("road")
    {
        _roadsManager = stage.Game.RoadsManager;
        Button.Clicked += () => (stage.Game.IslandsManager.CurrentIsland as IRoadBuilderIsland)?.RoadBuilder.StartProcess(RoadType.Road);
        var target = CurrencyAnimationTarget.Create(Button, Button);
        target.FlyingCurrencyFinishedPlayingEvent += _ => UpdateBadge();
        stage.HUD.Gains.BuildingTargets[BuildingSource.Road] = target;
    }

    public static HUDPlace Place => new(HUDCorner.Building, 10, HUDRegionType.RoadsButton);

    public static Component Create(GameStage stage) => new HUDRoadsButton(stage).Captioned("hud_roads");

    protected override void OnCreated()
    {
        _roadsManager.NewRoadTypesChangedEvent += OnNewRoadTypesChanged;
        UpdateBadge();
    }

    protected override void OnDestroyed() => _roadsManager.NewRoadTypesChangedEvent -= OnNewRoadTypesChanged;

    private void OnNewRoadTypesChanged()
    {
        if (!_roadsManager.HasNewRoads)
            UpdateBadge();
    }

    private void UpdateBadge() => Badge.Object.IsActive = _roadsManager.HasNewRoads;
}
