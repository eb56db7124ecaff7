using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The game data of a weather state. Its key determines what the view shows.</summary>
[BalancePropertyClass("weatherState")]
public sealed class WeatherStateProperties(IPropertyDictionary node)
{
    public string BaseKey { get; } = node.BaseKey;

    /// <summary>The islands on which the state occurs.</summary>
    [BalanceProperty("islands")]
    public IReadOnlyList<IslandId> Islands { get; } = node.GetPropertyList<IslandId>("islands");

    /// <summary>The probability of the state relative to the others.</summary>
    [BalanceProperty("weight")]
    public float Weight { get; } = node.GetProperty<float>("weight");

    /// <summary>In seconds.</summary>
    [BalanceProperty("duration")]
    public Range<float> Duration { get; } = node.GetProperty<Range<float>>("duration");
}
