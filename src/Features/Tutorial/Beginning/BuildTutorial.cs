using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Teaches how to buy a building and place it. Any building of the same type counts, even one that the player built before. If the player
/// can't afford the building, they get the missing amount.
/// </summary>
public abstract class BuildTutorial(TutorialDependencies dependencies)
    : Tutorial<BuildBuildingTutorialProperties, BuildTutorial.TutorialState, Island>(dependencies)
{
    /// <summary>The construction time in seconds during these tutorials.</summary>
    public const double BuildDuration = 5;

    private bool _isBuilding;

    public enum TutorialState
    {
        None = 0,
        OpenShop = 1,
        SelectTab = 2,
        SelectBuilding = 3,
        ConfirmBuilding = 4,
        ConfirmBuild = 5,
    }

    public BuildingProperties BuildingToBuild => Properties.BuildingProperties;

    // The shop may not sell a second building of this kind yet.
    protected override bool HasNothingToTeach => CurrentIsland?.GridObjectCollection.HasBuilding<Building>(IsCorrectBuildingType) == true;

    /// <summary>Called when the shop shows a tab without buildings of this type.</summary>
    public void ShopPopupWrongTabOpened() => SetState(TutorialState.SelectTab);

    /// <summary>Called when the shop shows the tab with buildings of this type.</summary>
    public void ShopPopupCorrectTabOpened() => SetState(TutorialState.SelectBuilding);

    protected abstract bool IsCorrectBuildingType(IBuilding building);

    protected override void OnBegun() => SetState(TutorialState.OpenShop);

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
            SetState(TutorialState.ConfirmBuilding);
        else if (request is BuildConfirmPopupRequest)
            SetState(TutorialState.ConfirmBuild);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (IsRunning && !PopupManager.IsShowingPopup && !_isBuilding)
            SetState(TutorialState.OpenShop);
    }

    private void OnBuildingAdded(IBuilding building, IslandId islandId)
    {
        if (building is Building { State: BuildingState.Constructing } site && IsCorrectBuildingType(site))
            site.OverrideConstructionDuration(BuildDuration);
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
            SetState(TutorialState.OpenShop);
    }
}
