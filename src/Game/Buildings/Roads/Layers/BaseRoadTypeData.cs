namespace Harborside.Game.Buildings;

/// <summary>How a single kind of road behaves.</summary>
/// <param name="ConnectingRoadType">Roads join when this is the same: a muddy path goes on as a footpath.</param>
public sealed record BaseRoadTypeData(RoadType RoadType, RoadType ConnectingRoadType, bool IsOneWay = false);
