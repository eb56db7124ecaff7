using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The design of an island, as it is before anybody has played on it.</summary>
public sealed class IslandSetup
{
    /// <summary>The name of its map, which its pictures have, too.</summary>
    public required string Key { get; init; }

    public required IslandId IslandId { get; init; }

    public required ILocalizedString IslandName { get; init; }

    public required TilesData Tiles { get; init; }

    public IReadOnlyList<IslandSetupExpansion> Expansions { get; init; } = [];

    /// <summary>Portals and the like.</summary>
    public IReadOnlyList<IslandSetupBuilding> SpecialBuildings { get; init; } = [];

    /// <summary>What stands on a new player's island.</summary>
    public IReadOnlyList<IslandSetupBuilding> StartingBuildings { get; init; } = [];

    /// <summary>Grows when the special buildings were rearranged; existing games follow.</summary>
    public int BuildingsVersion { get; init; }
}

/// <param name="Index">The front corner.</param>
/// <param name="Storage">What a save would say of it; nothing for a new one.</param>
public sealed record IslandSetupBuilding(string BaseKey, GridIndex Index, bool IsFlipped, string Storage = "");
