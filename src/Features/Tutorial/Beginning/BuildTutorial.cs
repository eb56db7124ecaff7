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

    public TBuilding? Site { get; private set; }

    Building? IBuildTutorial.Site => Site;

    public BuildingProperties BuildingToBuild => Properties.BuildingProperties;

    protected override bool HasNothingToTeach => CurrentIsland?.GridObjectCollection.HasBuilding<TBuilding>() == true;

    public void ShopPopupWrongTabOpened() => SetState(BuildTutorialState.SelectTab);

    public void ShopPopupCorrectTabOpened() => SetState(BuildTutorialState.SelectBuilding);

    public bool CanInteractWithGrid() => true;

    // Ribbons may be cut at any time.
    public virtual bool CanInteractWithBuilding(IGridObject gridObject) => gridObject is IBuilding { State: BuildingState.WaitingForConstructionFinish };

    /// <summary>What the player shall do when nothing is being built.</summary>
    protected virtual BuildTutorialState NextState => BuildTutorialState.OpenShop;

    protected override void OnBegun() => SetState(NextState);

    protected override void OnIslandOpened(Island island)
    {
        island.BuildingAddedEvent += OnBuildingAdded;
        island.BuildingRemovedEvent += OnBuildingRemoved;
        island.BuildingBuilder.StartBuildingEvent += OnBuildingStarted;
        island.BuildingBuilder.StopBuildingEvent += OnBuildingStopped;
        island.BuildingBuilder.PayingEvent += OnPaying;
    }

    protected override void OnIslandClosed(Island island)
    {
        island.BuildingAddedEvent -= OnBuildingAdded;
        island.BuildingRemovedEvent -= OnBuildingRemoved;
        island.BuildingBuilder.StartBuildingEvent -= OnBuildingStarted;
        island.BuildingBuilder.StopBuildingEvent -= OnBuildingStopped;
        island.BuildingBuilder.PayingEvent -= OnPaying;
        _isBuilding = false;
        LeaveSite();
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
        if (building is not TBuilding { State: BuildingState.Constructing } site)
            return;
        site.OverrideConstructionDuration(IBuildTutorial.BuildDuration);
        if (!TutorialManager.IsTutorialFinished(TutorialType.FinishConstruction))
            return;
        LeaveSite();
        Site = site;
        site.StateChangedEvent += OnSiteChanged;
    }

    protected virtual void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        if (building == Site)
            LeaveSite();
    }

    /// <summary>The player has cut the ribbon.</summary>
    protected virtual void OnOpened(TBuilding building)
    {
    }

    protected void GoOn()
    {
        if (Site is { } site)
            SetState(site.State is BuildingState.WaitingForConstructionFinish ? BuildTutorialState.TapBuilding : BuildTutorialState.WaitForConstruction);
        else if (HasNothingToTeach)
            Finish();
        else
            SetState(NextState);
    }

    private void OnSiteChanged(BuildingState state)
    {
        if (state is BuildingState.Normal)
        {
            OnOpened(Site!);
            LeaveSite();
        }
        if (!PopupManager.IsShowingPopup)
            GoOn();
    }

    private void LeaveSite()
    {
        Site?.StateChangedEvent -= OnSiteChanged;
        Site = null;
    }

    // Whoever only looks gets nothing, however often he does.
    private void OnPaying(IBuildingProperties building, Currency price)
    {
        var most = Game.BuildingsManager.GetConstructionCost(BuildingToBuild);
        if (!HasNothingToTeach && building.BuildingType == BuildingToBuild.BuildingType && !Game.Balance.CanAfford(price)
            && price.IsMatchingName(most.Name) && price.Value <= most.Value)
            Game.Balance.EarnCurrencies(Game.Balance.MissingCurrency(price), CurrenciesEarnedReason.TutorialGift, FlyingCurrenciesData.Default);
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
    WaitForConstruction = 6,
    TapBuilding = 7,
    WaitForProfit = 8,
    CollectProfit = 9,
}

/// <summary>What the way through the shop needs to know.</summary>
public interface IBuildTutorial : IStateTutorial<BuildTutorialState>
{
    /// <summary>The seconds in which everything is built while the player learns it.</summary>
    const double BuildDuration = 5;

    BuildingProperties BuildingToBuild { get; }

    /// <summary>What the player has placed, until its ribbon is cut. The first ribbon has a tutorial of its own.</summary>
    Building? Site { get; }

    /// <summary>The shop shows something else than buildings of that kind.</summary>
    void ShopPopupWrongTabOpened();

    void ShopPopupCorrectTabOpened();
}
