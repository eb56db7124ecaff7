using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>The services that all expansion blocks of an island share.</summary>
public sealed record ExpansionBlockDependencies(
    IsometricGrid IsometricGrid,
    ExpansionCostManager ExpansionCostManager,
    BuildingBuilder BuildingBuilder,
    IGridTilePropertiesList GridTilePropertiesList,
    PopupManager PopupManager,
    Balance Balance,
    ISales Sales);
