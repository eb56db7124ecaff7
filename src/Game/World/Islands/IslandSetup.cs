using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The content of an island's map: the state of the island before the player changes it.</summary>
public sealed class IslandSetup
{
    /// <summary>The name of the map file, which is also part of the names of its pictures.</summary>
    public required string Key { get; init; }

    public required IslandId IslandId { get; init; }

    public required ILocalizedString IslandName { get; init; }

    public required TilesData Tiles { get; init; }

    /// <summary>The area that the camera can show, in units of the island. The whole map, unless another area is set.</summary>
    public Rect IslandBounds
    {
        get => field == default ? IsometricGridView.GetBounds(Tiles.Size) : field;
        init;
    }

    public IReadOnlyList<IslandSetupExpansion> Expansions { get; init; } = [];

    /// <summary>The portals and the place of the trader.</summary>
    public IReadOnlyList<IslandSetupBuilding> SpecialBuildings { get; init; } = [];

    /// <summary>The buildings and roads that a new player finds on the island.</summary>
    public IReadOnlyList<IslandSetupBuilding> StartingBuildings { get; init; } = [];

    /// <summary>Increased whenever special buildings have been moved in the map. Existing games then move them too.</summary>
    public int BuildingsVersion { get; init; }
}

/// <summary>A building or other object in an island's map.</summary>
/// <param name="Index">The front corner.</param>
/// <param name="Storage">A save string with the state of the object; empty for the default state.</param>
public sealed record IslandSetupBuilding(string BaseKey, GridIndex Index, bool IsFlipped, string Storage = "");
