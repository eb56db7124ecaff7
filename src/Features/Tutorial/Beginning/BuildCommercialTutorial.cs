using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Teaches how to build a commercial building, and to collect its first profit.</summary>
[Tutorial(TutorialType.BuildCommercial)]
public sealed class BuildCommercialTutorial(TutorialDependencies dependencies) : BuildTutorial<CommercialBuilding>(dependencies)
{
    // The first profit comes after 3 seconds. If there is none after 15, for example because no one works there, the tutorial continues
    // without it.
    private const double FirstProfitDuration = 3, MaxWait = 15;

    private Routine? _timeout;

    /// <summary>The building where the player will collect the first profit, as soon as it is open.</summary>
    public CommercialBuilding? Shop { get; private set; }

    protected override bool HasNothingToTeach => base.HasNothingToTeach && Shop == null && FindProfit() == null;

    protected override BuildTutorialState NextState => Shop switch
    {
        null => BuildTutorialState.OpenShop,
        { ProfitCollectBehaviour: null } => BuildTutorialState.WaitForProfit,
        _ => BuildTutorialState.CollectProfit,
    };

    private bool HasCollected => Game.GameStats.TimesCollected.Value > 0;

    public override bool CanInteractWithBuilding(IGridObject gridObject) => gridObject == Shop || base.CanInteractWithBuilding(gridObject);

    protected override void OnIslandOpened(Island island)
    {
        base.OnIslandOpened(island);
        if (FindProfit() is { } shop)
            SetShop(shop);
    }

    protected override void OnIslandClosed(Island island)
    {
        base.OnIslandClosed(island);
        ClearShop();
    }

    protected override void OnOpened(CommercialBuilding building)
    {
        if (HasCollected || !building.HasRoad)
            return;
        building.OverrideProfitDuration(FirstProfitDuration);
        SetShop(building);
        _timeout = Game.GameRoutineRunner.BeginRoutine(WaitForTimeout());
    }

    protected override void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        base.OnBuildingRemoved(building, islandId);
        if (building == Shop)
            ClearShopAndContinue();
    }

    // Finds a profit that is ready already: after a restart, or if the player built the shop before the tutorial.
    private CommercialBuilding? FindProfit() => HasCollected
        ? null
        : CurrentIsland?.GridObjectCollection.FindBuilding<CommercialBuilding>(building => building.ProfitCollectBehaviour != null);

    private void SetShop(CommercialBuilding shop)
    {
        Shop = shop;
        shop.AvailableProfitChangedEvent += OnProfitChanged;
    }

    private void ClearShop()
    {
        _timeout?.Stop();
        Shop?.AvailableProfitChangedEvent -= OnProfitChanged;
        Shop = null;
    }

    private IEnumerator WaitForTimeout()
    {
        yield return new WaitForGameTimeSeconds(Game.Timing, MaxWait);
        ClearShopAndContinue();
    }

    private void ClearShopAndContinue()
    {
        ClearShop();
        UpdateState();
    }

    private void OnProfitChanged(ProfitCollectBehaviour? profit)
    {
        _timeout?.Stop();
        if (profit == null)
            ClearShopAndContinue();
        else
            UpdateState();
    }
}
