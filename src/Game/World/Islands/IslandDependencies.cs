using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;

namespace Harborside.Game.World;

/// <summary>The services that islands need. Event islands use a copy in which some are replaced.</summary>
public sealed record IslandDependencies
{
    /// <summary>The services that the objects on the island need too.</summary>
    public required BuildingDependencies BuildingDependencies { get; init; }

    public required FeatureFlagProperties FeatureFlagProperties { get; init; }

    public required WalkerPropertiesList WalkerPropertiesList { get; init; }

    public required WalkerBalloonSpawnerProperties WalkerBalloonSpawnerProperties { get; init; }

    public required WeatherManagerProperties WeatherManagerProperties { get; init; }

    public required GameState GameState { get; init; }

    public required GameStats GameStats { get; init; }

    /// <summary>The buildings of the player's own islands.</summary>
    public required BuildingPropertiesList BuildingPropertiesList { get; init; }

    /// <summary>Whether the shop currently sells another copy of a building.</summary>
    public required Func<BuildingProperties, bool> IsInShop { get; init; }

    public required LocalNotificationManager LocalNotificationManager { get; init; }

    public required ExpansionCostManager ExpansionCostManager { get; init; }

    public required TutorialIntermediary TutorialIntermediary { get; init; }
}
