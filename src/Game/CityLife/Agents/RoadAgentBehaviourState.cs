using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>Something that people on the roads do for a while. Who stands still has pictures of his own for it, named by its key.</summary>
[BalancePropertyClass("walkerState")]
[BalanceMinimumProperties(0, "pace", "picturesPerSecond")]
public sealed class RoadAgentBehaviourState(IPropertyDictionary node)
{
    public string BaseKey { get; } = node.BaseKey;

    /// <summary>How fast, compared with how he usually goes; 0 for standing still.</summary>
    public float Pace { get; } = node.GetOptionalProperty("pace", 0f);

    /// <summary>How fast the pictures follow each other while he stands. Steps follow the way.</summary>
    public float PicturesPerSecond { get; } = node.GetOptionalProperty("picturesPerSecond", 0f);

    /// <summary>In seconds.</summary>
    public Range<float> Duration { get; } = node.GetProperty<Range<float>>("duration");

    /// <summary>The keys of what may follow; empty for anything else.</summary>
    public IReadOnlyList<string> Next { get; } = node.GetOptionalPropertyList<string>("next");

    public bool IsResting => Pace == 0;
}
