using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;

namespace Harborside.Game.World;

/// <summary>What all blocks of an island share.</summary>
/// <param name="IsVisiting">Whether it is a friend's island, where nothing is for sale.</param>
public sealed record ExpansionBlockDependencies(
    IsometricGrid IsometricGrid,
    ExpansionCostManager ExpansionCostManager,
    BuildingBuilder BuildingBuilder,
    IGridTilePropertiesList GridTilePropertiesList,
    PopupManager PopupManager,
    Balance Balance,
    ISales Sales,
    bool IsVisiting);
