using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using static Harborside.Game.Core.TutorialType;

namespace Harborside.Game.Tutorial;

/// <summary>The game data of all tutorials, in nodes with the names of <see cref="TutorialType"/>.</summary>
[BalancePropertyClass("tutorials", IsBaseKey = true)]
public sealed class TutorialManagerProperties(IPropertyDictionary tutorials, BuildingPropertiesList buildings)
    : IPropertyGroup<TutorialManagerProperties>
{
    private readonly Dictionary<TutorialType, TutorialProperties> _tutorials = Enum.GetValues<TutorialType>().Where(type => type != None)
        .ToDictionary(type => type, type => tutorials.GetNestedPropertyDictionary($"{type}", group => Read(group, buildings)));

    [BalanceNestedProperty(nameof(Start), Type = "tutorial")]
    [BalanceNestedProperty(nameof(BuildResidential), Type = "buildBuildingTutorial")]
    [BalanceNestedProperty(nameof(FinishConstruction), Type = "tutorial")]
    [BalanceNestedProperty(nameof(BuildRoad), Type = "tutorial")]
    [BalanceNestedProperty(nameof(BuildCommercial), Type = "buildBuildingTutorial")]
    [BalanceNestedProperty(nameof(BuildCommunity), Type = "buildBuildingTutorial")]
    [BalanceNestedProperty(nameof(Cranes), Type = "tutorial")]
    [BalanceNestedProperty(nameof(CraneGift), Type = "tutorial")]
    [BalanceNestedProperty(nameof(CityStatsBars), Type = "tutorial")]
    [BalanceNestedProperty(nameof(UpgradeBuilding), Type = "levelTutorial")]
    [BalanceNestedProperty(nameof(Warehouse), Type = "tutorial")]
    [BalanceNestedProperty(nameof(BigWarehouse), Type = "tutorial")]
    [BalanceNestedProperty(nameof(CurrencyConversion), Type = "tutorial")]
    [BalanceNestedProperty(nameof(Expansion), Type = "tutorial")]
    [BalanceNestedProperty(nameof(OneWayRoads), Type = "tutorial")]
    [BalanceNestedProperty(nameof(DragRoads), Type = "levelTutorial")]
    [BalanceNestedProperty(nameof(PortalBuilding), Type = "levelTutorial")]
    [BalanceNestedProperty(nameof(ShopSurfaceFilter), Type = "levelTutorial")]
    [BalanceNestedProperty(nameof(FortuneSpinner), Type = "levelTutorial")]
    [BalanceNestedProperty(nameof(FreeTreasureChest), Type = "tutorial")]
    [BalanceNestedProperty(nameof(PaidTreasureChest), Type = "tutorial")]
    [BalanceNestedProperty(nameof(UncollectedQuests), Type = "tutorial")]
    [BalanceNestedProperty(nameof(PresentsEventConversion), Type = "tutorial")]
    [BalanceNestedProperty(nameof(PresentsEventPopup), Type = "tutorial")]
    [BalanceNestedProperty(nameof(WeeklyChallengesPopup), Type = "tutorial")]
    [BalanceNestedProperty(nameof(EventIslandClassicProfit), Type = "tutorial")]
    [BalanceNestedProperty(nameof(BuildingVariations), Type = "tutorial")]
    public TutorialProperties this[TutorialType type] => _tutorials[type];

    public static TutorialManagerProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("tutorials"), properties.BuildingPropertiesList);

    private static TutorialProperties Read(IPropertyDictionary group, BuildingPropertiesList buildings) => group.Type switch
    {
        "buildBuildingTutorial" => new BuildBuildingTutorialProperties(group, buildings),
        "levelTutorial" => new LevelTutorialProperties(group),
        _ => new TutorialProperties(group),
    };
}
