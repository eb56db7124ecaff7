using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Shows the trader's place on the island. Clicking it opens the offer.</summary>
public sealed class CurrenciesTraderBuildingView : GridTileView, IGridTileViewTemplate<CurrenciesTraderBuilding>
{
    private readonly TraderTentView _place;

    private CurrenciesTraderBuildingView(IGridObject tile, IsometricGridView grid)
        : base(tile, grid)
    {
        _place = new TraderTentView(Object, grid.Dependencies.CurrenciesTrader, grid.OverlayManager, OnPressed) { Surroundings = (grid, tile) };
        RendererGroup = _place.Tent;
    }

    protected override Colour UnderlayColor => Colour.White.WithAlpha(0.35f);

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => new CurrenciesTraderBuildingView(tile, grid);

    protected internal override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        _place.Boat.SetHidden(hidden);
    }
}
