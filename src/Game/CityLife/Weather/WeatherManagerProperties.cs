namespace Harborside.Game.CityLife;

/// <summary>From when on there is weather.</summary>
public sealed class WeatherManagerProperties;
