using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Teaches how to buy a building and place it. Any building of the same type counts, even one that the player built before. If the player
/// can't afford the building, they get the missing amount.
/// </summary>
public abstract class BuildTutorial<TBuilding>(TutorialDependencies dependencies)
    : Tutorial<BuildBuildingTutorialProperties, BuildTutorialState, Island>(dependencies), IBuildTutorial
    where TBuilding : Building
{
    private bool _isBuilding;

    public BuildingProperties BuildingToBuild => Properties.BuildingProperties;

    // The shop may not sell a second building of this kind yet.
    protected override bool HasNothingToTeach => CurrentIsland?.GridObjectCollection.HasBuilding<TBuilding>() == true;

    public void ShopPopupWrongTabOpened() => SetState(BuildTutorialState.SelectTab);

    public void ShopPopupCorrectTabOpened() => SetState(BuildTutorialState.SelectBuilding);

    protected override void OnBegun() => SetState(BuildTutorialState.OpenShop);

    protected override void OnIslandOpened(Island island)
    {
        island.BuildingAddedEvent += OnBuildingAdded;
        island.BuildingBuilder.StartBuildingEvent += OnBuildingStarted;
        island.BuildingBuilder.StopBuildingEvent += OnBuildingStopped;
        island.BuildingBuilder.PayingEvent += OnPaying;
    }

    protected override void OnIslandClosed(Island island)
    {
        island.BuildingAddedEvent -= OnBuildingAdded;
        island.BuildingBuilder.StartBuildingEvent -= OnBuildingStarted;
        island.BuildingBuilder.StopBuildingEvent -= OnBuildingStopped;
        island.BuildingBuilder.PayingEvent -= OnPaying;
        _isBuilding = false;
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is PurchaseBuildingPopupRequest)
            SetState(BuildTutorialState.ConfirmBuilding);
        else if (request is BuildConfirmPopupRequest)
            SetState(BuildTutorialState.ConfirmBuild);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (IsRunning && !PopupManager.IsShowingPopup && !_isBuilding)
            SetState(BuildTutorialState.OpenShop);
    }

    private void OnBuildingAdded(IBuilding building, IslandId islandId)
    {
        if (building is TBuilding { State: BuildingState.Constructing } site)
            site.OverrideConstructionDuration(IBuildTutorial.BuildDuration);
    }

    // The missing amount is given at the moment of payment, and only if a crane is free. Otherwise the player could get it repeatedly, by only
    // opening the popup or by declining to hire a crane.
    private void OnPaying(IBuildingProperties building, Currency price)
    {
        var maxPrice = Game.BuildingsManager.GetConstructionPrice(BuildingToBuild);
        if (!HasNothingToTeach && building.BuildingType == BuildingToBuild.BuildingType && !Game.Balance.CanAfford(price)
            && price.IsMatchingName(maxPrice.Name) && price.Value <= maxPrice.Value
            && Game.CraneManager.AvailableCraneCount >= building.ConstructionCranes)
            Game.Balance.EarnCurrencies(Game.Balance.MissingCurrency(price), CurrenciesEarnedReason.TutorialGift, FlyingCurrenciesData.Default);
    }

    private void OnBuildingStarted(BuildingPreview preview, bool movesCamera) => _isBuilding = true;

    private void OnBuildingStopped(BuildingPreview preview)
    {
        _isBuilding = false;
        if (HasNothingToTeach)
            Finish();
        else
            SetState(BuildTutorialState.OpenShop);
    }
}

/// <summary>The steps of tutorials about buying a building.</summary>
public enum BuildTutorialState
{
    None = 0,
    OpenShop = 1,
    SelectTab = 2,
    SelectBuilding = 3,
    ConfirmBuilding = 4,
    ConfirmBuild = 5,
}

/// <summary>A tutorial about buying a building, for its view.</summary>
public interface IBuildTutorial : IStateTutorial<BuildTutorialState>
{
    /// <summary>The construction time in seconds during these tutorials.</summary>
    const double BuildDuration = 5;

    BuildingProperties BuildingToBuild { get; }

    /// <summary>Called when the shop shows a tab without buildings of this type.</summary>
    void ShopPopupWrongTabOpened();

    /// <summary>Called when the shop shows the tab with buildings of this type.</summary>
    void ShopPopupCorrectTabOpened();
}
