using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>How often walkers carry balloons, and which ones. Delays and durations are in seconds.</summary>
[BalancePropertyClass("walkerBalloons", IsBaseKey = true)]
public sealed class WalkerBalloonSpawnerProperties(
    IPropertyDictionary node, IReadOnlyList<WalkerBalloonProperties> balloons, IReadOnlyList<WalkerBalloonGroupProperties> groups)
    : IPropertyGroup<WalkerBalloonSpawnerProperties>
{
    /// <summary>The maximum number of balloons on an island.</summary>
    [BalanceProperty("maxBalloons")]
    public int MaxBalloons { get; } = node.GetProperty<int>("maxBalloons");

    /// <summary>The pause after a balloon.</summary>
    [BalanceProperty("minSpawnDelay", ParseType = typeof(float))]
    [BalanceProperty("maxSpawnDelay", ParseType = typeof(float))]
    public Range<float> SpawnDelay { get; } = new(node.GetProperty<float>("minSpawnDelay"), node.GetProperty<float>("maxSpawnDelay"));

    [BalanceProperty("presentWaveEnabled")]
    public bool PresentWaveEnabled { get; } = node.GetProperty<bool>("presentWaveEnabled");

    [BalanceProperty("presentWaveDurationSeconds")]
    public double PresentWaveDurationSeconds { get; } = node.GetProperty<double>("presentWaveDurationSeconds");

    /// <summary>The pause between two waves.</summary>
    [BalanceProperty("presentWaveIntervalSeconds")]
    public double PresentWaveIntervalSeconds { get; } = node.GetProperty<double>("presentWaveIntervalSeconds");

    /// <summary>A wave ends when the player has collected this number of presents.</summary>
    [BalanceProperty("presentWaveMaxCollect")]
    public int PresentWaveMaxCollect { get; } = node.GetProperty<int>("presentWaveMaxCollect");

    /// <summary>No new presents appear while an island has this number of balloons of any type.</summary>
    [BalanceProperty("presentWaveMaxPresentBalloons")]
    public int PresentWaveMaxPresentBalloons { get; } = node.GetProperty<int>("presentWaveMaxPresentBalloons");

    /// <summary>The pause after a present.</summary>
    [BalanceProperty("presentWaveMinSpawnDelay", ParseType = typeof(float))]
    [BalanceProperty("presentWaveMaxSpawnDelay", ParseType = typeof(float))]
    public Range<float> PresentWaveSpawnDelay { get; } =
        new(node.GetProperty<float>("presentWaveMinSpawnDelay"), node.GetProperty<float>("presentWaveMaxSpawnDelay"));

    public IReadOnlyList<WalkerBalloonProperties> AllWalkerBalloonProperties => balloons;

    public IReadOnlyList<WalkerBalloonGroupProperties> AllWalkerBalloonGroupProperties => groups;

    public static WalkerBalloonSpawnerProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(
        root.GetPropertyDictionary("walkerBalloons"),
        WalkerBalloonProperties.CreateAll(root, properties.MultiplierProperties),
        root.GetPropertyDictionariesWithType("walkerBalloonGroup", node => new WalkerBalloonGroupProperties(node)));
}
