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
    public TutorialProperties StartTutorialProperties => this[Start];

    [BalanceNestedProperty(nameof(BuildResidential), Type = "buildBuildingTutorial")]
    public BuildBuildingTutorialProperties BuildResidentialTutorialProperties => (BuildBuildingTutorialProperties)this[BuildResidential];

    [BalanceNestedProperty(nameof(FinishConstruction), Type = "tutorial")]
    public TutorialProperties FinishConstructionTutorialProperties => this[FinishConstruction];

    [BalanceNestedProperty(nameof(BuildRoad), Type = "tutorial")]
    public TutorialProperties BuildRoadTutorialProperties => this[BuildRoad];

    [BalanceNestedProperty(nameof(BuildCommercial), Type = "buildBuildingTutorial")]
    public BuildBuildingTutorialProperties BuildCommercialTutorialProperties => (BuildBuildingTutorialProperties)this[BuildCommercial];

    [BalanceNestedProperty(nameof(BuildCommunity), Type = "buildBuildingTutorial")]
    public BuildBuildingTutorialProperties BuildCommunityTutorialProperties => (BuildBuildingTutorialProperties)this[BuildCommunity];

    [BalanceNestedProperty(nameof(Cranes), Type = "tutorial")]
    public TutorialProperties CranesTutorialProperties => this[Cranes];

    [BalanceNestedProperty(nameof(CraneGift), Type = "tutorial")]
    public TutorialProperties CraneGiftTutorialProperties => this[CraneGift];

    [BalanceNestedProperty(nameof(CityStatsBars), Type = "tutorial")]
    public TutorialProperties CityStatsBarsTutorialProperties => this[CityStatsBars];

    [BalanceNestedProperty(nameof(UpgradeBuilding), Type = "levelTutorial")]
    public LevelTutorialProperties UpgradeBuildingTutorialProperties => (LevelTutorialProperties)this[UpgradeBuilding];

    [BalanceNestedProperty(nameof(Warehouse), Type = "tutorial")]
    public TutorialProperties WarehouseTutorialProperties => this[Warehouse];

    [BalanceNestedProperty(nameof(BigWarehouse), Type = "tutorial")]
    public TutorialProperties BigWarehouseTutorialProperties => this[BigWarehouse];

    [BalanceNestedProperty(nameof(CurrencyConversion), Type = "tutorial")]
    public TutorialProperties CurrencyConversionTutorialProperties => this[CurrencyConversion];

    [BalanceNestedProperty(nameof(Expansion), Type = "tutorial")]
    public TutorialProperties ExpansionTutorialProperties => this[Expansion];

    [BalanceNestedProperty(nameof(OneWayRoads), Type = "tutorial")]
    public TutorialProperties OneWayRoadsTutorialProperties => this[OneWayRoads];

    [BalanceNestedProperty(nameof(DragRoads), Type = "levelTutorial")]
    public LevelTutorialProperties DragRoadsTutorialProperties => (LevelTutorialProperties)this[DragRoads];

    [BalanceNestedProperty(nameof(PortalBuilding), Type = "levelTutorial")]
    public LevelTutorialProperties PortalBuildingTutorialProperties => (LevelTutorialProperties)this[PortalBuilding];

    [BalanceNestedProperty(nameof(ShopSurfaceFilter), Type = "levelTutorial")]
    public LevelTutorialProperties ShopSurfaceFilterTutorialProperties => (LevelTutorialProperties)this[ShopSurfaceFilter];

    [BalanceNestedProperty(nameof(FortuneSpinner), Type = "levelTutorial")]
    public LevelTutorialProperties FortuneSpinnerTutorialProperties => (LevelTutorialProperties)this[FortuneSpinner];

    [BalanceNestedProperty(nameof(FreeTreasureChest), Type = "tutorial")]
    public TutorialProperties FreeTreasureChestTutorialProperties => this[FreeTreasureChest];

    [BalanceNestedProperty(nameof(PaidTreasureChest), Type = "tutorial")]
    public TutorialProperties PaidTreasureChestTutorialProperties => this[PaidTreasureChest];

    [BalanceNestedProperty(nameof(UncollectedQuests), Type = "tutorial")]
    public TutorialProperties UncollectedQuestsTutorialProperties => this[UncollectedQuests];

    [BalanceNestedProperty(nameof(PresentsEventConversion), Type = "tutorial")]
    public TutorialProperties PresentsEventConversionTutorialProperties => this[PresentsEventConversion];

    [BalanceNestedProperty(nameof(PresentsEventPopup), Type = "tutorial")]
    public TutorialProperties PresentsEventPopupTutorialProperties => this[PresentsEventPopup];

    [BalanceNestedProperty(nameof(WeeklyChallengesPopup), Type = "tutorial")]
    public TutorialProperties WeeklyChallengesPopupTutorialProperties => this[WeeklyChallengesPopup];

    [BalanceNestedProperty(nameof(EventIslandClassicProfit), Type = "tutorial")]
    public TutorialProperties EventIslandClassicProfitTutorialProperties => this[EventIslandClassicProfit];

    [BalanceNestedProperty(nameof(BuildingVariations), Type = "tutorial")]
    public TutorialProperties BuildingVariationsTutorialProperties => this[BuildingVariations];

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
