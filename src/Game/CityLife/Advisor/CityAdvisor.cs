using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Tells the player what the city needs next.</summary>
/// <param name="warehouse">What the player has won stands there until he places it.</param>
/// <param name="isForSale">Whether the shop would sell one more of it now, for cash.</param>
public sealed class CityAdvisor(
    GameState gameState, PopupManager popupManager, BuildingPropertiesList buildingPropertiesList, Island island,
    FeatureFlagProperties featureFlagProperties, IBuildingWarehouse warehouse, Func<BuildingProperties, bool> isForSale)
{
    private const float ContentRatio = 0.95f;
    private const float FullLandPercentage = 15;

    /// <summary>Whether there is hardly a free tile left on the player's land.</summary>
    public bool IsTownFull => FreeLandPercentage <= FullLandPercentage;

    private BuildingType HappinessBuildings => featureFlagProperties.RareDecorationsEnabled
        ? BuildingType.Community | BuildingType.AllDecorations
        : BuildingType.Community | BuildingType.Decoration;

    private float FreeLandPercentage =>
        (1 - (island.ExpansionManager.NumberOfUsedElements / (float)island.ExpansionManager.NumberOfUnlockedElements)) * 100;

    /// <summary>Whether the player could build something of that kind here.</summary>
    public bool CanBuild(BuildingType types) =>
        FindWon(types) != null || buildingPropertiesList.GetBuildings(BuildingAvailability.Shop, types, CanBuild).Count > 0;

    /// <summary>Shows a building of that kind which the player has won and never placed; of several, the one that he has most of.</summary>
    public WarehouseBuildingPopupRequest? FindWon(BuildingType types)
    {
        var won = warehouse.CreateFilter(isNew: true).FilteredAndGroupedBuildings.Where(group =>
            types.Contains(group.BuildingProperties.BuildingType)
            && island.ExpansionManager.HasUnlockedSurfaceType(group.BuildingProperties.SurfaceType));
        return won.MaxBy(static group => group.Amount) is { } most ? warehouse.CreatePopupRequest(most, isNew: true) : null;
    }

    /// <summary>A popup about the most urgent need. Nothing when no building that the player could have would help.</summary>
    public GenericPopupRequest? GenerateAdvice()
    {
        var (happiness, housing, jobs) = (gameState.GlobalHappiness.Value, gameState.GlobalHousing.Value, gameState.GlobalJobs.Value);
        if (housing * ContentRatio >= happiness)
            return AdviseBuilding(HappinessBuildings, building => Format("city_advisor_not_happy", building));
        if (IsTownFull && island.ExpansionManager.HasExpansionsLeft)
            return Advise(Localization.Key("city_advisor_expand"))
                .SetLeftButton(Localization.Key("thank_you"), () => island.CameraOperator.ScrollToClosestExpansion());

        // The counts are those of the bars above, also while people are still moving.
        var (idle, free) = (gameState.GlobalPopulation.Value - jobs, jobs - gameState.GlobalEmployees.Value);
        if (jobs < housing && idle > 0)
            return AdviseBuilding(BuildingType.Commercial, building => FormatCount("city_advisor_jobs_needed", idle, building));
        if (jobs > housing && free > 0)
            return AdviseBuilding(BuildingType.Residential, building => FormatCount("city_advisor_more_people_needed", free, building));
        if (happiness > housing)
            return AdviseBuilding(BuildingType.Residential, building => Format("city_advisor_atttract_more_people", building));
        return Advise(Localization.Key("city_advisor_balanced")).SetLeftButton(Localization.Key("thank_you"));
    }

    private static GenericPopupRequest Advise(ILocalizedString text) =>
        new GenericPopupRequest("city_advisor").SetTexts(Localization.Key("city_advisor"), text);

    private static ILocalizedString Format(string key, IBuildingProperties building) =>
        Localization.Format(Localization.Key(key), building.LocalizedName);

    private static ILocalizedString FormatCount(string key, int count, IBuildingProperties building) =>
        Localization.Format(Localization.PluralKey(key, count), Localization.Integer(count), building.LocalizedName);

    private GenericPopupRequest? AdviseBuilding(BuildingType types, Func<IBuildingProperties, ILocalizedString> getText)
    {
        if (island.FindUnopenedBuilding(types) is { } unopened)
            return Advise(Format("need_opening_description", unopened.BuildingProperties))
                .SetLeftButton(Localization.Key("show_me"), () => island.CameraOperator.ScrollTo(unopened.Area.Center))
                .SetRightButton(Localization.Key("perhaps_later"));

        // Another one would only stand there, too.
        if (island.FindCutOffBuilding(types) is { } cutOff)
            return Advise(Format("need_street_description", cutOff.BuildingProperties))
                .SetLeftButton(Localization.Key("draw_road"), () => island.DrawRoadTo(cutOff.Area))
                .SetRightButton(Localization.Key("perhaps_later"));
        BuildingPopupRequest? offer = FindWon(types) is { } won ? won : FindOffer(types);
        return offer == null ? null : Advise(getText(offer.BuildingProperties))
            .SetIcon(offer.BuildingProperties, offer.BuildingImageData)
            .SetLeftButton(Localization.Key(offer is WarehouseBuildingPopupRequest ? "place" : "build"), () => popupManager.RequestInActiveSequence(offer))
            .SetRightButton(Localization.Key("perhaps_later"));
    }

    private PurchaseBuildingPopupRequest? FindOffer(BuildingType types) =>
        buildingPropertiesList.GetBuildings(BuildingAvailability.Shop, types, CanBuild).PickRandom() is { } building
            ? new PurchaseBuildingPopupRequest(
                building, new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(building), Level: 0),
                BuildingObtainSource.CityAdvisor, buildingSaleEvent: null, allowPurchasing: true)
            : null;

    private bool CanBuild(BuildingProperties building) =>
        isForSale(building) && island.ExpansionManager.HasUnlockedSurfaceType(building.SurfaceType);
}
