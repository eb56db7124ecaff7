namespace Harborside.Game.Buildings;

/// <summary>The behaviour of a single type of road.</summary>
/// <param name="ConnectingRoadType">Roads connect if they have the same value here: a muddy path can continue a footpath.</param>
public sealed record BaseRoadTypeData(RoadType RoadType, RoadType ConnectingRoadType, bool IsOneWay = false);
