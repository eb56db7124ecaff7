namespace Harborside.Game.CityLife;

/// <summary>How often walkers carry balloons, and which.</summary>
public sealed class WalkerBalloonSpawnerProperties;
