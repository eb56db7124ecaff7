using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Suggests what the town needs next.</summary>
/// <param name="isInShop">Whether the player can buy a building now. Rare decorations must have been dug up.</param>
public sealed class CityAdvisor(
    GameState gameState, PopupManager popupManager, BuildingPropertiesList buildingPropertiesList, Func<BuildingProperties, bool> isInShop,
    Island island, FeatureFlagProperties featureFlagProperties)
{
    private const float MinHappinessRatio = 0.95f;
    private const float MinFreeLandPercentage = 15;

    private BuildingType HappinessBuildings => featureFlagProperties.RareDecorationsEnabled
        ? BuildingType.Community | BuildingType.AllDecorations
        : BuildingType.Community | BuildingType.Decoration;

    private float FreeLandPercentage =>
        (1 - (island.ExpansionManager.NumberOfUsedElements / (float)island.ExpansionManager.NumberOfUnlockedElements)) * 100;

    /// <summary>Returns advice about the most urgent need, or null if no building that the player can get would help.</summary>
    public CityAdvisorAdvice? GenerateAdvice()
    {
        var happiness = gameState.GlobalHappiness.Value;
        var housing = gameState.GlobalHousing.Value;
        var jobs = gameState.GlobalJobs.Value;
        if (housing * MinHappinessRatio >= happiness)
            return AdviseBuilding(HappinessBuildings, building => Format("city_advisor_not_happy", building));
        if (FreeLandPercentage <= MinFreeLandPercentage && island.ExpansionManager.HasExpansionsLeft)
        {
            var popup = CreatePopup(Localization.Key("city_advisor_expand"))
                .SetLeftButton(Localization.Key("thank_you"), () => island.CameraOperator.ScrollToClosestExpansion());
            return new CityAdvisorAdvice(popupManager, popup, "Expansion advice");
        }
        if (jobs < housing)
            return AdviseBuilding(BuildingType.Commercial, building => FormatCount("city_advisor_jobs_needed", housing - jobs, building));
        if (jobs > housing)
            return AdviseBuilding(BuildingType.Residential, building => FormatCount("city_advisor_more_people_needed", jobs - housing, building));
        if (happiness > housing)
            return AdviseBuilding(BuildingType.Residential, building => Format("city_advisor_atttract_more_people", building));
        var praise = CreatePopup(Localization.Key("city_advisor_balanced")).SetLeftButton(Localization.Key("thank_you"));
        return new CityAdvisorAdvice(popupManager, praise, "Generic advice");
    }

    private static GenericPopupRequest CreatePopup(ILocalizedString text) =>
        new GenericPopupRequest("city_advisor").SetTexts(Localization.Key("city_advisor"), text);

    private static ILocalizedString Format(string key, IBuildingProperties building) =>
        Localization.Format(Localization.Key(key), building.LocalizedName);

    private static ILocalizedString FormatCount(string key, int count, IBuildingProperties building) =>
        Localization.Format(Localization.PluralKey(key, count), Localization.Integer(count), building.LocalizedName);

    private CityAdvisorAdvice? AdviseBuilding(BuildingType types, Func<IBuildingProperties, ILocalizedString> getText)
    {
        if (buildingPropertiesList.GetBuildings(BuildingAvailability.Shop, types, CanBuild).PickRandom() is not { } building)
            return null;
        var offer = new PurchaseBuildingPopupRequest(
            building, new ManualBuildingImageData(AccessoryUtilities.GetRandomAccessoryIndex(building), Level: 0),
            BuildingObtainSource.CityAdvisor);
        var popup = CreatePopup(getText(building))
            .SetIcon(building, offer.BuildingImageData)
            .SetLeftButton(Localization.Key("build"), () => popupManager.RequestInActiveSequence(offer))
            .SetRightButton(Localization.Key("perhaps_later"));
        return new CityAdvisorAdvice(popupManager, popup, $"Building advice: {building.BaseKey} ({building.BuildingType})");
    }

    private bool CanBuild(BuildingProperties building) =>
        isInShop(building) && island.ExpansionManager.HasUnlockedSurfaceType(building.SurfaceType);
}
