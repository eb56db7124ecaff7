using System.Collections;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>She is hungry. With what she pays for her first coffee the player learns to take his money.</summary>
[Tutorial(TutorialType.BuildCommercial)]
public sealed class BuildCommercialTutorial(TutorialDependencies dependencies) : BuildTutorial<CommercialBuilding>(dependencies)
{
    // The first guest is quick. Where nobody comes, nobody waits for him.
    private const double FirstProfitDuration = 5, LongestWait = 15;

    private Routine? _patience;

    /// <summary>Where the player takes his first money, once it is open.</summary>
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
            TakeShop(shop);
    }

    protected override void OnIslandClosed(Island island)
    {
        base.OnIslandClosed(island);
        ForgetShop();
    }

    protected override void OnOpened(CommercialBuilding building)
    {
        if (HasCollected || !building.HasRoad)
            return;
        building.OverrideProfitDuration(FirstProfitDuration);
        TakeShop(building);
        _patience = Game.GameRoutineRunner.BeginRoutine(LoseHope());
    }

    protected override void OnBuildingRemoved(IBuilding building, IslandId islandId)
    {
        base.OnBuildingRemoved(building, islandId);
        if (building == Shop)
            LeaveShop();
    }

    // Also after a restart, or when he has built it before anybody asked him to.
    private CommercialBuilding? FindProfit() => HasCollected
        ? null
        : CurrentIsland?.GridObjectCollection.FindBuilding<CommercialBuilding>(building => building.ProfitCollectBehaviour != null);

    private void TakeShop(CommercialBuilding shop)
    {
        Shop = shop;
        shop.AvailableProfitChangedEvent += OnProfitChanged;
    }

    private void ForgetShop()
    {
        _patience?.Stop();
        Shop?.AvailableProfitChangedEvent -= OnProfitChanged;
        Shop = null;
    }

    private IEnumerator LoseHope()
    {
        yield return new WaitForGameTimeSeconds(Game.Timing, LongestWait);
        LeaveShop();
    }

    private void LeaveShop()
    {
        ForgetShop();
        GoOn();
    }

    private void OnProfitChanged(ProfitCollectBehaviour? profit)
    {
        _patience?.Stop();
        if (profit == null)
            LeaveShop();
        else
            GoOn();
    }
}
