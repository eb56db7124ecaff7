namespace Harborside.Game.Buildings;

/// <summary>The shape of a piece of road: what joins it to its neighbours on each side.</summary>
public readonly record struct RoadTile(RoadType NW, RoadType NE, RoadType SW, RoadType SE);
