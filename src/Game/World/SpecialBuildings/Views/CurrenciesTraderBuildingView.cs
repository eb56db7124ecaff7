using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>The trader's place on the island. A tap leads to his offer.</summary>
public sealed class CurrenciesTraderBuildingView : GridTileView, IGridTileViewTemplate<CurrenciesTraderBuilding>
{
    private readonly TraderPlace _place = new(new SceneObject("Trader"));

    private CurrenciesTraderBuildingView()
    {
        RendererGroup = _place.Tent;
        _place.Object.Add(this);
    }

    protected override Colour UnderlayColor => Colour.White.WithAlpha(0.35f);

    public static GridTileView Create(IGridObject tile) => new CurrenciesTraderBuildingView();

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        _place.Initialize(gridTileViewDependencies.CurrenciesTrader, overlayManager, OnPressed);
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _place.Boat.SetHidden(hidden);
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        _place.Boat.SetSortingOrder(sortingOrder + 1);
    }
}
