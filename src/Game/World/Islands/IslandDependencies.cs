using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;

namespace Harborside.Game.World;

/// <summary>The services that islands get. An event's island takes a copy in which it puts its own.</summary>
public sealed record IslandDependencies
{
    /// <summary>What the island itself shares with everything on it.</summary>
    public required BuildingDependencies BuildingDependencies { get; init; }

    public required FeatureFlagProperties FeatureFlagProperties { get; init; }

    public required WalkerPropertiesList WalkerPropertiesList { get; init; }

    public required WalkerBalloonSpawnerProperties WalkerBalloonSpawnerProperties { get; init; }

    public required WeatherManagerProperties WeatherManagerProperties { get; init; }

    public required GameState GameState { get; init; }

    public required GameStats GameStats { get; init; }

    /// <summary>The game data of the player's own islands.</summary>
    public required BuildingPropertiesList BuildingPropertiesList { get; init; }

    /// <summary>Whether the shop would sell one more of a building now.</summary>
    public required Func<BuildingProperties, bool> IsInShop { get; init; }

    public required LocalNotificationManager LocalNotificationManager { get; init; }

    public required ExpansionCostManager ExpansionCostManager { get; init; }

    public required TutorialIntermediary TutorialIntermediary { get; init; }
}
