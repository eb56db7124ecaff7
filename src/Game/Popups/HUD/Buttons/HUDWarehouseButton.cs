using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Its badge counts the buildings in the warehouse, new ones when they have flown here.</summary>
public sealed class HUDWarehouseButton : HUDButton, IHUDPart
{
    private readonly BuildingWarehouseManager _buildingWarehouseManager;
    private readonly NumberTweener _numberTweener;
    private decimal _currentValue;
    private decimal _endValue;

    private HUDWarehouseButton(GameStage stage)
        : base("warehouse")
    {
        _buildingWarehouseManager = stage.Game.BuildingWarehouseManager;
        _numberTweener = Button.Object.Add(new NumberTweener());
        _endValue = _buildingWarehouseManager.AllBuildingsCount;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        var target = CurrencyAnimationTarget.Create(Button, Button);
        target.FlyingCurrencyFinishedPlayingEvent += data => Count(data.Value);
        stage.HUD.Gains.BuildingTargets[BuildingSource.Warehouse] = target;
        Show(_endValue);
    }

    public static HUDPlace Place => new(HUDCorner.SideJobs, 100, HUDRegionType.WarehouseButton);

    public static Component Create(GameStage stage) => new HUDWarehouseButton(stage).Captioned("hud_warehouse");

    protected override void OnCreated() => _buildingWarehouseManager.WarehouseBuildingRemovedEvent += OnBuildingRemoved;

    protected override void OnDestroyed() => _buildingWarehouseManager.WarehouseBuildingRemovedEvent -= OnBuildingRemoved;

    private void OnBuildingRemoved(BuildingProperties building, int before, int now) => Count(now - before);

    private void Count(long change)
    {
        _endValue += change;
        _numberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        Badge.SetAmount((int)value);
    }
}
