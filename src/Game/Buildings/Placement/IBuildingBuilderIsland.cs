using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>An island on which buildings can be placed.</summary>
public interface IBuildingBuilderIsland : IBaseIsland
{
    BuildingBuilder BuildingBuilder { get; }

    /// <param name="ignoreObject">The building that is being moved.</param>
    bool CanPlaceBuilding(IBuildingProperties properties, GridArea area, SurfaceType surfaceType, IGridObject? ignoreObject);

    /// <summary>Takes cranes, collects the price and places the building.</summary>
    /// <param name="isNewBuilding">False for a building that the player had placed before.</param>
    /// <param name="callback">Gets the building, or null when it wasn't paid. Not called when the player hires no crane.</param>
    /// <param name="isForSale">Asked before anything is paid: the player may have looked for a crane or for money.</param>
    void BuyBuilding(
        IBuildingProperties properties, GridArea area, Currency cost, bool instant, bool isNewBuilding, bool isFlipped,
        BuildingObtainSource obtainSource, Action<IBuilding?> callback, Func<bool>? isForSale = null);

    /// <summary>Ask <see cref="CanPlaceBuilding"/> first.</summary>
    IBuilding MoveBuilding(IBuilding building, GridIndex newIndex, bool flipped);

    /// <summary>Puts down what the game itself places, also on locked land. Null when it can't stand there.</summary>
    IGridObject? CreateAutoPlacedGridTile(IGridTileProperties properties, GridIndex index);
}
