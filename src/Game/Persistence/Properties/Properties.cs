using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Persistence;

/// <summary>
/// The game data of one session: what the core of the game reads, and every <see cref="IPropertyGroup{TSelf}"/>.
/// </summary>
public sealed class Properties(IPropertyDictionaryRoot root, MultiplierProperties multipliers, BuildingPropertiesList buildings)
{
    private const string ResourcePath = "Properties/korv2.objects.properties";

    private readonly Dictionary<Type, object> _groups = [];

    public Properties(PropertyOverrideProviders overrideProviders)
        : this(PropertiesFileParser.LoadProperties(ResourcePath, overrideProviders))
    {
    }

    /// <summary>Builds what other groups refer to, then all groups.</summary>
    public Properties(IPropertyDictionaryRoot root)
        : this(root, new MultiplierProperties(root.GetPropertyDictionary("multipliers")))
    {
    }

    private Properties(IPropertyDictionaryRoot root, MultiplierProperties multipliers)
        : this(root, multipliers, BuildingPropertiesList.CreateAll(root, multipliers))
    {
    }

    public MultiplierProperties MultiplierProperties => multipliers;

    public BuildingPropertiesList BuildingPropertiesList => buildings;

    public BuildingWarehouseProperties BuildingWarehouseProperties { get; } = new(root.GetPropertyDictionary("buildingWarehouse"));

    public IslandPropertiesList IslandPropertiesList { get; } = new(root);

    public ExpansionCostProperties ExpansionCostProperties { get; } = new(root.GetPropertyDictionary("expansionCost"), multipliers);

    public RoadsManagerProperties RoadsManagerProperties { get; } = new(root.GetPropertyDictionary("roads"));

    public WalkerPropertiesList WalkerPropertiesList { get; } = new(root, buildings);

    public WalkerBalloonSpawnerProperties WalkerBalloonSpawnerProperties { get; } = new(
        root.GetPropertyDictionary("walkerBalloons"),
        WalkerBalloonProperties.CreateAll(root, multipliers),
        root.GetPropertyDictionariesWithType("walkerBalloonGroup", node => new WalkerBalloonGroupProperties(node)));

    public WeatherManagerProperties WeatherManagerProperties { get; } = new(root.GetPropertyDictionary("weatherManager"));

    public FeatureFlagProperties FeatureFlagProperties { get; } = new(root.GetPropertyDictionary("featureFlags"));

    public SessionRestarterProperties SessionRestarterProperties { get; } = new(root.GetPropertyDictionary("sessionRestarter"));

    public WelcomeSceneSocialButtonsProperties WelcomeSceneSocialButtonsProperties { get; } = new(root.GetPropertyDictionary("socialButtons"));

    public HUDProperties HUDProperties { get; } = new(root.GetPropertyDictionary("hud"));

    public XPLevelsProperties XPLevelsProperties { get; } = new(root.GetPropertyDictionary("xpLevels"), multipliers, buildings);

    public GoldCostBucketsProperties GoldCostBucketsProperties { get; } = new(root.GetPropertyDictionary("speedupGoldCost"), multipliers);

    public StartingCurrenciesProperties StartingCurrenciesProperties { get; } = new(root.GetPropertyDictionary("startingCurrencies"));

    public CurrenciesTraderProperties CurrenciesTraderProperties { get; } = new(root.GetPropertyDictionary("currenciesTrader"));

    public CurrencyConversionsProperties CurrencyConversionsProperties { get; } =
        new(root.GetPropertyDictionary("currencyConversions"), CurrencyConversionProperties.CreateAll(root));

    public DailyProgressManagerProperties DailyProgressManagerProperties { get; } = new(root.GetPropertyDictionary("dailyProgress"));

    public DailyFirstAppOpenTrackerProperties DailyFirstAppOpenTrackerProperties { get; } =
        new(root.GetPropertyDictionary("dailyFirstAppOpenTracker"));

    public T Get<T>()
        where T : class, IPropertyGroup<T>
    {
        if (!_groups.TryGetValue(typeof(T), out var group))
            _groups[typeof(T)] = group = T.Create(root, this);
        return (T)group;
    }
}
