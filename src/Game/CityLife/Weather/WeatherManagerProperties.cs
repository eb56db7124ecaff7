using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The level at which the player gets weather, and its possible states.</summary>
[BalancePropertyClass("weatherManager", IsBaseKey = true)]
public sealed class WeatherManagerProperties(IPropertyDictionary node) : IPropertyGroup<WeatherManagerProperties>
{
    private readonly IReadOnlyList<WeatherStateProperties> _states =
        node.GetAllNestedPropertyDictionariesWithType("weatherState", state => new WeatherStateProperties(state));

    [BalanceProperty("enabled")]
    public PersistentProperty<bool> Enabled { get; } = node.GetPersistentProperty<bool>("enabled");

    /// <summary>The player's level at which the weather begins to change.</summary>
    [BalanceProperty("minimumLevel")]
    public int MinimumLevel { get; } = node.GetProperty<int>("minimumLevel");

    public static WeatherManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("weatherManager"));

    public IReadOnlyList<WeatherStateProperties> GetStates(IslandId islandId) =>
        [.. _states.Where(state => state.Islands.Contains(islandId))];
}
