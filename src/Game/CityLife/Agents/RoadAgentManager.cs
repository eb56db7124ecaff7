namespace Harborside.Game.CityLife;

/// <summary>Everything that moves along the roads of an island.</summary>
public sealed class RoadAgentManager
{
    public RoadAgentManager(RoadsGrid roadsGrid)
    {
    }
}
