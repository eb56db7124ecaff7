using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// Creates the lines with the properties of a building: the values of its first level while it is offered, and its current values when it
/// is on an island.
/// </summary>
public static partial class BuildingPropertyLines
{
    private static readonly BuildingProperty[] Order =
    [
        BuildingProperty.ConstructionXp, BuildingProperty.Profit, BuildingProperty.ProfitXp, BuildingProperty.TimeUntilProfit,
        BuildingProperty.Employees, BuildingProperty.Happiness, BuildingProperty.People, BuildingProperty.BoostReach,
        BuildingProperty.BoostPercentage,
    ];

    /// <summary>Returns all lines of a building, from top to bottom.</summary>
    /// <param name="building">The building on the island; null if it is only offered.</param>
    /// <param name="source">How the player obtained the building, or would obtain it.</param>
    public static IReadOnlyList<BuildingPropertyLine> CollectBuildingPropertyLines(
        IBuildingProperties properties, IBuilding? building, BuildingObtainSource source)
    {
        BuildingPropertyLine?[] lines =
        [
            .. Order.Select(Find),
            .. properties is IFriendBuildingProperties friend ? CreateFriendLines(friend, building) : [],
            Find(BuildingProperty.BoostedPercentage),
        ];
        return [.. lines.OfType<BuildingPropertyLine>()];

        BuildingPropertyLine? Find(BuildingProperty property) => FindPropertyLine(property, properties, building, source);
    }

    /// <summary>Returns one line of a building, or null. Logs an error if buildings of its kind never have the property.</summary>
    public static BuildingPropertyLine? GetPropertyLine(
        BuildingProperty property, IBuildingProperties properties, IBuilding? building, BuildingObtainSource source)
    {
        var line = FindPropertyLine(property, properties, building, source);
        if (line == null && property is not (BuildingProperty.ConstructionXp or BuildingProperty.BoostedPercentage)
            && (property, properties) is not (BuildingProperty.ProfitXp, ICommercialBuildingProperties))
            Log.Error($"Can't create {nameof(BuildingPropertyLine)} for {nameof(BuildingProperty)} {property}");
        return line;
    }

    private static BuildingPropertyLine? FindPropertyLine(
        BuildingProperty property, IBuildingProperties properties, IBuilding? building, BuildingObtainSource source) =>
        (property, properties) switch
        {
            (BuildingProperty.ConstructionXp, _) => building == null && properties.AwardsConstructionXp(source)
                ? Create("bonus", property, properties.ConstructionReward.Value)
                : null,
            (BuildingProperty.Profit, ICommercialBuildingProperties commercial) => CreateProfit(commercial, building),
            (BuildingProperty.ProfitXp, ICommercialBuildingProperties commercial) when building != null =>
                Create("bonus", property, (level, boost) => GetProfit(commercial, CurrencyType.XP, level, boost), building),
            (BuildingProperty.TimeUntilProfit, ICommercialBuildingProperties commercial) => CreateTime(commercial, building),
            (BuildingProperty.Employees, ICommercialBuildingProperties commercial) =>
                Create("employees", property, commercial.EmployeesPerLevel, building)
                    .Of(property, (building as ICommercialBuilding)?.Employees, (building as ICommercialBuilding)?.MaxEmployees),
            (BuildingProperty.Happiness, IHappinessBuildingProperties happiness) =>
                Create("happiness", property, happiness.HappinessPerLevel, building).With((building as IHappinessBuilding)?.Happiness),
            (BuildingProperty.People, IResidentialBuildingProperties residential) =>
                Create("housing.people", property, residential.PeoplePerLevel, building)
                    .Of(property, (building as IResidentialBuilding)?.People, (building as IResidentialBuilding)?.MaxPeople),
            (BuildingProperty.BoostReach, ILandmarkBuildingProperties landmark) =>
                Create("boost_range", property, landmark.BoostTilesPerLevel, building).With((building as ILandmarkBuilding)?.BoostTiles),
            (BuildingProperty.BoostPercentage, ILandmarkBuildingProperties landmark) =>
                Create("boost", property, landmark.BoostPercentagePerLevel, building).With((building as ILandmarkBuilding)?.BoostPercentage),
            (BuildingProperty.BoostedPercentage, not ILandmarkBuildingProperties) when building is { ClampedBoostPercentage: >= 1 } =>
                Create("boost", property, 0) with { AmountText = Localization.Percentage(building.ClampedBoostPercentage) },
            _ => null,
        };

    private static BuildingPropertyLine CreateProfit(ICommercialBuildingProperties properties, IBuilding? building)
    {
        var type = properties.ProfitCurrencyType;
        return Create("profit", BuildingProperty.Profit, (level, boost) => GetProfit(properties, type, level, boost), building) with
        {
            Icon = CurrencySpriteAssetCollection.GetCurrencySprite(new Currency(type, 0), CurrencySpriteType.Default),
            AllowExtraXpIcon = type is CurrencyType.XP,
        };
    }

    private static long GetProfit(ICommercialBuildingProperties properties, CurrencyType type, int level, int boost) =>
        BoostGrid.ApplyBoostPercentage(properties.ProfitPerLevel.GetElementClamped(level)!, boost).GetValue(type);

    private static BuildingPropertyLine CreateTime(ICommercialBuildingProperties properties, IBuilding? building)
    {
        var process = (building as ICurrencyConversionBuilding)?.CurrencyConversionProcess ?? (building as ICommercialBuilding)?.ProfitTimingProcess;
        return Create("time_until_profit_label", BuildingProperty.TimeUntilProfit, 0) with
        {
            AmountTimingProcess = process,
            ShowAmountWarning = process is { Paused: true },

            // Without a process the profit is already waiting, so the time left is 0.
            AmountText = Localization.TimeSpan(TimeSpan.FromSeconds(building == null ? properties.ProfitDurationSeconds : 0), hideSecondPartWhenZero: false),
        };
    }

    private static BuildingPropertyLine Create(string name, BuildingProperty property, IReadOnlyList<int> perLevel, IBuilding? building) =>
        Create(name, property, (level, boost) => BoostGrid.ApplyBoostPercentage(perLevel.GetElementClamped(level), boost), building);

    /// <param name="getValue">Receives the level and the boost in percent.</param>
    private static BuildingPropertyLine Create(string name, BuildingProperty property, Func<int, int, long> getValue, IBuilding? building)
    {
        var level = building?.CurrentLevel ?? 0;
        var boost = building is null or ILandmarkBuilding ? 0 : building.ClampedBoostPercentage;
        var value = getValue(level, 0);
        var line = Create(name, property, value);
        return building == null
            ? line
            : line with
            {
                UpgradeAmountText = ToGain(getValue(level + 1, 0) - value),
                BoostAmountText = ToGain(getValue(level, boost) - value),
            };
    }

    private static ILocalizedString? ToGain(long amount) => amount > 0 ? Localization.Integer(amount, NumberFormatting.PlusX) : null;

    private static BuildingPropertyLine Create(string name, BuildingProperty property, long amount) =>
        new(Localization.Key(name), BuildingPropertyAssetCollection.GetAsset(property).DefaultIcon)
        {
            AmountText = Localization.Integer(amount),
            AllowExtraXpIcon = property is BuildingProperty.ConstructionXp or BuildingProperty.ProfitXp,
        };

    private static BuildingPropertyLine With(this BuildingPropertyLine line, int? amount) =>
        amount is { } present ? line with { AmountText = Localization.Integer(present) } : line;

    /// <summary>Shows the present number out of the maximum, with a warning if it is lower.</summary>
    private static BuildingPropertyLine Of(this BuildingPropertyLine line, BuildingProperty property, int? present, int? maximum) =>
        present is not { } count || maximum is not { } capacity
            ? line
            : line with
            {
                AmountText = Localization.Format("{0}/{1}", Localization.Integer(count), Localization.Integer(capacity)),
                ShowAmountWarning = count < capacity,
                Icon = count < capacity ? BuildingPropertyAssetCollection.GetAsset(property).WarningIcon : line.Icon,
            };
}
