using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>One kind of weather. Its key tells the view what to show.</summary>
[BalancePropertyClass("weatherState")]
[BalanceFilledListProperties("islands")]
[BalanceMinimumProperties(0.1, "weight")]
public sealed class WeatherStateProperties(IPropertyDictionary node)
{
    public string BaseKey { get; } = node.BaseKey;

    /// <summary>Where it occurs.</summary>
    public IReadOnlyList<IslandId> Islands { get; } = node.GetPropertyList<IslandId>("islands");

    /// <summary>How often it comes, compared with the others.</summary>
    public float Weight { get; } = node.GetProperty<float>("weight");

    /// <summary>In seconds.</summary>
    public Range<float> Duration { get; } = node.GetProperty<Range<float>>("duration");
}
