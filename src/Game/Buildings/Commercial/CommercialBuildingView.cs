using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Adds to a building view the balloons with the profit and the numbers of employees who come and go.</summary>
public sealed class CommercialBuildingView : BuildingView, IGridTileViewTemplate<CommercialBuilding>
{
    private readonly CommercialBuilding _shop;

    // Whether the current press has started to collect parts of the profit. Its click and long press do nothing else then.
    private bool _isCollecting;

    private CommercialBuildingView(CommercialBuilding shop, IsometricGridView grid)
        : base(shop, grid)
    {
        _shop = shop;
        Listen(OnEmployeeCountChanged, on => shop.EmployeeCountChangedEvent += on, on => shop.EmployeeCountChangedEvent -= on);
        Listen(OnAvailableProfitChanged, on => shop.AvailableProfitChangedEvent += on, on => shop.AvailableProfitChangedEvent -= on);
        Listen(OnProfitCollected, on => shop.ProfitCollectedEvent += on, on => shop.ProfitCollectedEvent -= on);
        Listen(
            OnCurrencyConversionStateChanged,
            on => shop.CurrencyConversionStateChangedEvent += on,
            on => shop.CurrencyConversionStateChangedEvent -= on);
    }

    protected override Colour UnderlayColor => new(0.2f, 0.6f, 1, 0.7f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new CommercialBuildingView((CommercialBuilding)tile, grid);

    public override void OnPressDown(Vector2 pointerPosition)
    {
        base.OnPressDown(pointerPosition);
        _isCollecting = _shop.IsCollecting;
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

    protected override void OnCreated()
    {
        base.OnCreated();
        OnAvailableProfitChanged(_shop.ProfitCollectBehaviour);
        OnCurrencyConversionStateChanged(_shop.IsConverting);
    }

    protected override void UpdateComplaints()
    {
        base.UpdateComplaints();
        ToggleButton(GridTileIconType.NoEmployeesBalloon, _shop is { State: BuildingState.Normal, Employees: 0 });
    }

    private void OnEmployeeCountChanged(int count, int difference)
    {
        if (!Object.IsActiveInScene)
            return;
        ShowPling(BuildingProperty.Employees, difference);
        UpdateComplaints();
    }

    private void OnAvailableProfitChanged(ProfitCollectBehaviour? behaviour)
    {
        GridTileIconManager.RemoveIcon(GridTileIconType.ProfitBalloon);
        GridTileIconManager.RemoveIcon(GridTileIconType.MultiTapProfitBalloon);
        switch (behaviour)
        {
            case FullProfitCollectBehaviour full:
                GridTileIconManager.SetIcon<ProfitBalloon>(GridTileIconType.ProfitBalloon, withPriority: true)
                    .Initialize(full, _shop.ProfitCurrencyType, OnIconClicked);
                break;
            case MultiTapProfitCollectBehaviour multiTap:
                GridTileIconManager.SetIcon<MultiTapProfitBalloon>(GridTileIconType.MultiTapProfitBalloon, withPriority: true)
                    .Initialize(_shop.OnPressDown, _shop.OnPressUp, multiTap);
                break;
        }
    }

    private void OnCurrencyConversionStateChanged(bool isActive)
    {
        ToggleButton(GridTileIconType.CurrencyConversionIcon, isActive);
        UpdateUpgradeSign();
    }

    private void OnProfitCollected(Currencies profit, decimal xpMultiplier)
    {
        PlingManager.ShowCurrencyPlings(PlingParent, profit, xpMultiplier);
        AudioManager.PlayClip(Clip.CollectCoinsCash);
        Bounce();
    }
}
