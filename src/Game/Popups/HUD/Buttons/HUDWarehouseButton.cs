using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Opens the warehouse. The badge counts the buildings in it; new ones count when their flying picture arrives.</summary>
public sealed class HUDWarehouseButton : HUDButton, IHUDPart
{
    private readonly BuildingWarehouseManager _buildingWarehouseManager;
    private readonly NumberTweener _numberTweener;
    private decimal _currentValue;
    private decimal _endValue;
    private bool _isFirstTime;

    public HUDWarehouseButton(GameStage stage)
        : base("warehouse", caption: "hud_warehouse")
    {
        _buildingWarehouseManager = stage.Game.BuildingWarehouseManager;
        _numberTweener = Button.Object.Add(new NumberTweener());
        _endValue = _buildingWarehouseManager.AllBuildingsCount;
        Button.Clicked += () => stage.Game.PopupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        var target = CurrencyAnimationTarget.Create(Button, Button);
        target.FlyingCurrencyFinishedPlayingEvent += data => Count(data.Value);
        stage.HUD.FlyingPictureTargets.BuildingTargets[BuildingSource.Warehouse] = target;
        Show(_endValue);

        Listen(
            OnBuildingRemoved, on => _buildingWarehouseManager.WarehouseBuildingRemovedEvent += on,
            on => _buildingWarehouseManager.WarehouseBuildingRemovedEvent -= on);
    }

    public static HUDPlacement Place => new(HUDCorner.SideJobs, 100, HUDRegionType.WarehouseButton);

    /// <summary>Marks the button as new, until the player has seen what the warehouse is for.</summary>
    public void SetFirstTimeBadgeShown(bool isShown)
    {
        _isFirstTime = isShown;
        Show(_currentValue);
    }

    private void OnBuildingRemoved(BuildingProperties building, int before, int now) => Count(now - before);

    private void Count(long change)
    {
        _endValue += change;
        _numberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        if (_isFirstTime)
            Badge.SetNews(true);
        else
            Badge.SetAmount((int)value);
    }
}
