using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Its badge counts the buildings in the warehouse, new ones when they have flown here.</summary>
public sealed class HUDWarehouseButton : Component
{
    private BuildingWarehouseManager? _buildingWarehouseManager;
    private decimal _currentValue;
    private decimal _endValue;

    public required QVBButton Button { get; init; }

    public required BadgeView BadgeView { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public required NumberTweener NumberTweener { get; init; }

    public static HUDWarehouseButton Create()
    {
        var (button, badge) = (Build.Round("warehouse"), Build.Badge());
        return button.With(badge, 0.87f, 0.12f).Object.Add(new HUDWarehouseButton
        {
            Button = button,
            BadgeView = badge,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(button, button),
            NumberTweener = button.Object.Add(new NumberTweener()),
        });
    }

    public void Initialize(PopupManager popupManager, BuildingWarehouseManager buildingWarehouseManager)
    {
        _buildingWarehouseManager = buildingWarehouseManager;
        _endValue = buildingWarehouseManager.AllBuildingsCount;
        Show(_endValue);
        Button.Clicked += () => popupManager.RequestSinglePopup(new BuildingWarehousePopupRequest());
        CurrencyAnimationTarget.FlyingCurrencyFinishedPlayingEvent += data => Count(data.Value);
        buildingWarehouseManager.WarehouseBuildingRemovedEvent += OnBuildingRemoved;
    }

    protected override void OnDestroyed()
    {
        if (_buildingWarehouseManager != null)
            _buildingWarehouseManager.WarehouseBuildingRemovedEvent -= OnBuildingRemoved;
    }

    private void OnBuildingRemoved(BuildingProperties building, int before, int now) => Count(now - before);

    private void Count(long change)
    {
        _endValue += change;
        NumberTweener.StartTweening(_currentValue, _endValue, Show);
    }

    private void Show(decimal value)
    {
        _currentValue = value;
        BadgeView.SetAmount((int)value);
    }
}
