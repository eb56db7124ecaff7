using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>The trader's place on the island. A tap leads to his offer.</summary>
public sealed class CurrenciesTraderBuildingView : GridTileView, IGridTileViewTemplate<CurrenciesTraderBuilding>
{
    public required TraderPlace Place { get; init; }

    protected override Colour UnderlayColor => Colour.White.WithAlpha(0.35f);

    public static GridTileView Create(IGridObject tile)
    {
        var root = new SceneObject("Trader");
        var place = TraderPlace.Create(root);
        return root.Add(new CurrenciesTraderBuildingView { RendererGroup = place.Tent, Place = place });
    }

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        Place.Initialize(gridTileViewDependencies.CurrenciesTrader, overlayManager, OnPressed);
    }

    protected override void OnHiddenChanged(bool hidden)
    {
        base.OnHiddenChanged(hidden);
        Place.Boat.SetHidden(hidden);
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        Place.Boat.SetSortingOrder(sortingOrder + 1);
    }
}
