using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Adds to a building what people earn there: balloons with the profit, and those who come and go.</summary>
public sealed class CommercialBuildingView(BuildingViewParts parts) : BuildingView(parts), IGridTileViewTemplate<CommercialBuilding>
{
    // From the press that began it to the click that ends it.
    private bool _isCollecting;

    protected override Colour UnderlayColor => new(0.2f, 0.6f, 1, 0.7f);

    public static GridTileView Create(IGridObject tile) => BuildingViewTemplate.Create(tile, parts => new CommercialBuildingView(parts));

    protected override bool HasSomethingToTake =>
        CommercialBuilding.ProfitCollectBehaviour is { CanCollect: true } || base.HasSomethingToTake;

    private ICommercialBuilding CommercialBuilding => (ICommercialBuilding)Building;

    public override void OnPressDown(Vector2 pointerPosition)
    {
        base.OnPressDown(pointerPosition);
        _isCollecting = CommercialBuilding.IsCollecting;
    }

    public override void OnPressed()
    {
        if (!_isCollecting)
            base.OnPressed();
        _isCollecting = false;
    }

    protected override void OnLongPressed()
    {
        if (!_isCollecting)
            base.OnLongPressed();
    }

    protected override void OnStateChanged(BuildingState state)
    {
        base.OnStateChanged(state);
        UpdateNoEmployeesIcon();
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        CommercialBuilding.EmployeeCountChangedEvent += OnEmployeeCountChanged;
        CommercialBuilding.AvailableProfitChangedEvent += OnAvailableProfitChanged;
        CommercialBuilding.ProfitCollectedEvent += OnProfitCollected;
        OnAvailableProfitChanged(CommercialBuilding.ProfitCollectBehaviour);
        if (Building is not CommercialBuilding building)
            return;
        building.CurrencyConversionStateChangedEvent += OnCurrencyConversionStateChanged;
        OnCurrencyConversionStateChanged(building.IsConverting);
    }

    protected override void Unsubscribe()
    {
        CommercialBuilding.EmployeeCountChangedEvent -= OnEmployeeCountChanged;
        CommercialBuilding.AvailableProfitChangedEvent -= OnAvailableProfitChanged;
        CommercialBuilding.ProfitCollectedEvent -= OnProfitCollected;
        if (Building is CommercialBuilding building)
            building.CurrencyConversionStateChangedEvent -= OnCurrencyConversionStateChanged;
        base.Unsubscribe();
    }

    private void UpdateNoEmployeesIcon() =>
        ToggleButton(GridTileIconType.NoEmployeesBalloon, CommercialBuilding is { State: BuildingState.Normal, Employees: 0 });

    private void OnEmployeeCountChanged(int count, int difference)
    {
        if (!Object.IsActiveInScene)
            return;
        ShowPling(BuildingProperty.Employees, difference);
        UpdateNoEmployeesIcon();
    }

    private void OnAvailableProfitChanged(ProfitCollectBehaviour? behaviour)
    {
        GridTileIconManager.RemoveIcon(GridTileIconType.ProfitBalloon);
        GridTileIconManager.RemoveIcon(GridTileIconType.MultiTapProfitBalloon);
        switch (behaviour)
        {
            case FullProfitCollectBehaviour full:
                GridTileIconManager.SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true)
                    .Initialize(full, CommercialBuilding.ProfitCurrencyType, OnPressed);
                break;
            case MultiTapProfitCollectBehaviour multiTap:
                GridTileIconManager.SetIcon<MultiTapProfitBalloon>(GridTileIconType.MultiTapProfitBalloon, withPriority: true)
                    .Initialize(OnPressed, OnPressDown, OnPressUp, OnDrag, multiTap);
                break;
        }
    }

    private void OnCurrencyConversionStateChanged(bool isActive)
    {
        GridTileIconManager.ToggleSign(GridTileIconType.CurrencyConversionIcon, isActive);
        UpdateUpgradeSign();
    }

    private void OnProfitCollected(Currencies profit, decimal xpMultiplier)
    {
        CoinRush.GoOn();
        PlingManager.ShowCurrencyPlings(PlingParent, profit, xpMultiplier);
        AudioManager.PlayClip(Clip.CollectCoinsCash);
        Bounce();
    }
}
