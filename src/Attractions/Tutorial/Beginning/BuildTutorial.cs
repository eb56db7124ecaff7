using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Has the player buy a building and place it. Any building of the right kind will do, also one that was there before, and nobody fails for
/// lack of money.
/// </summary>
public abstract class BuildTutorial<TBuilding>(TutorialDependencies dependencies)
    : Tutorial<BuildBuildingTutorialProperties, BuildTutorialState, Island>(dependencies), IBuildTutorial, IBuildingInputFilter
    where TBuilding : Building
{
    private bool _isBuilding;

    public BuildingProperties BuildingToBuild => Properties.BuildingProperties;

    protected override bool HasNothingToTeach => CurrentIsland?.GridObjectCollection.HasBuilding<TBuilding>() == true;

    public void ShopPopupWrongTabOpened() => SetState(BuildTutorialState.SelectTab);

    public void ShopPopupCorrectTabOpened()
    {
        var price = Game.BuildingsManager.GetConstructionCost(BuildingToBuild);
        if (!Game.Balance.CanAfford(price))
            Game.Balance.EarnCurrencies(Game.Balance.MissingCurrency(price), CurrenciesEarnedReason.TutorialGift, FlyingCurrenciesData.Default);
        SetState(BuildTutorialState.SelectBuilding);
    }

    public bool CanInteractWithGrid() => true;

    // Ribbons may be cut at any time.
    public bool CanInteractWithBuilding(IGridObject gridObject) => gridObject is IBuilding { State: BuildingState.WaitingForConstructionFinish };

    protected override void OnBegun() => SetState(BuildTutorialState.OpenShop);

    protected override void OnIslandOpened(Island island)
    {
        island.BuildingAddedEvent += OnBuildingAdded;
        island.BuildingBuilder.StartBuildingEvent += OnBuildingStarted;
        island.BuildingBuilder.StopBuildingEvent += OnBuildingStopped;
    }

    protected override void OnIslandClosed(Island island)
    {
        island.BuildingAddedEvent -= OnBuildingAdded;
        island.BuildingBuilder.StartBuildingEvent -= OnBuildingStarted;
        island.BuildingBuilder.StopBuildingEvent -= OnBuildingStopped;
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
            GoOn();
    }

    private void OnBuildingAdded(IBuilding building, IslandId islandId)
    {
        if (building is TBuilding { State: BuildingState.Constructing } site)
            site.OverrideConstructionDuration(IBuildTutorial.BuildDuration);
    }

    private void GoOn()
    {
        if (HasNothingToTeach)
            Finish();
        else
            SetState(BuildTutorialState.OpenShop);
    }

    private void OnBuildingStarted(BuildingPreview preview, bool movesCamera) => _isBuilding = true;

    private void OnBuildingStopped(BuildingPreview preview)
    {
        _isBuilding = false;
        GoOn();
    }
}

/// <summary>The way through the shop.</summary>
public enum BuildTutorialState
{
    None = 0,
    OpenShop = 1,
    SelectTab = 2,
    SelectBuilding = 3,
    ConfirmBuilding = 4,
    ConfirmBuild = 5,
}

/// <summary>What the way through the shop needs to know.</summary>
public interface IBuildTutorial : IStateTutorial<BuildTutorialState>
{
    /// <summary>The seconds in which everything is built while the player learns it.</summary>
    const double BuildDuration = 5;

    BuildingProperties BuildingToBuild { get; }

    /// <summary>The shop shows something else than buildings of that kind.</summary>
    void ShopPopupWrongTabOpened();

    void ShopPopupCorrectTabOpened();
}
