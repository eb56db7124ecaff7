using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>An island on which buildings can be placed.</summary>
public interface IBuildingBuilderIsland : IBaseIsland
{
    BuildingBuilder BuildingBuilder { get; }

    /// <param name="ignoreObject">The building that is being moved.</param>
    bool CanPlaceBuilding(IBuildingProperties properties, GridArea area, SurfaceType surfaceType, IGridObject? ignoreObject);

    /// <summary>Checks that cranes are available, takes the price and places the building.</summary>
    /// <param name="isNewBuilding">False for a building that the player has placed before.</param>
    /// <param name="callback">Receives the building, or null if the player didn't pay. Not called if the player declines to hire a
    /// crane.</param>
    /// <param name="isForSale">Called before the player pays, because something may have changed while they hired a crane or bought
    /// currency.</param>
    void BuyBuilding(
        IBuildingProperties properties, GridArea area, Currency cost, bool instant, bool isNewBuilding, bool isFlipped,
        BuildingObtainSource obtainSource, Action<IBuilding?> callback, Func<bool>? isForSale = null);

    /// <summary>Moves a building. The caller has to check <see cref="CanPlaceBuilding"/> first.</summary>
    IBuilding MoveBuilding(IBuilding building, GridIndex newIndex, bool flipped);

    /// <summary>Places an object that the game itself adds, also on locked land. Returns null if it can't stand there.</summary>
    IGridObject? CreateAutoPlacedGridTile(IAutoPlacedGridTileProperties properties, GridIndex index);
}
