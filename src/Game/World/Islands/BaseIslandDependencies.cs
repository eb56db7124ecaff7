using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>The services that every island gets.</summary>
public class BaseIslandDependencies
{
    public required RoutineRunner RoutineRunner { get; init; }

    public required Timing Timing { get; init; }

    public required FeatureFlagProperties FeatureFlagProperties { get; init; }

    public required WalkerPropertiesList WalkerPropertiesList { get; init; }

    public required WeatherManagerProperties WeatherManagerProperties { get; init; }

    public required XPLevel XPLevel { get; init; }
}
