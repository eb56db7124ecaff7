using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>HUD button that opens the event island. A badge shows that the player can do something there.</summary>
public sealed class EventIslandEventButton(GameStage stage)
    : GameplayEventButton<EventIslandEvent, EventIslandLiveOpsEvent>(
        stage, stage.Game.EventIslandEventManager, "map",
        new HUDRegionHideRequest(HUDRegionHideRequestSource.EventIslandEvent, HUDRegionType.HUDEventIslandButton)), IHUDPart
{
    public static HUDPlacement Place => new(HUDCorner.Offers, 90, HUDRegionType.HUDEventIslandButton);

    protected override void Open(EventIslandEvent current)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Badge.Object.IsActive = false;
        current.OpenEventIsland();
    }

    protected override bool RequiresAttention(EventIslandEvent current) => current.GetRequiresAttention();

    protected override void Subscribe(EventIslandEvent current)
    {
        if (current is not { CurrentState: GameplayEventState.Enabled, EventIsland: { } island, CraneManager: { } cranes })
            return;
        Listen(UpdateBadge, on => cranes.AvailableCranesChangedEvent += on, on => cranes.AvailableCranesChangedEvent -= on);
        Listen<Action<IBuilding, IslandId>>(OnBuildingsChanged, on => island.BuildingAddedEvent += on, on => island.BuildingAddedEvent -= on);
        Listen<Action<IBuilding, IslandId>>(OnBuildingsChanged, on => island.BuildingRemovedEvent += on, on => island.BuildingRemovedEvent -= on);
        foreach (var shop in island.GridObjectCollection.Buildings.OfType<ICommercialBuilding>())
            Listen<Action<ProfitCollectBehaviour?>>(
                OnProfitChanged, on => shop.AvailableProfitChangedEvent += on, on => shop.AvailableProfitChangedEvent -= on);
    }

    private void OnBuildingsChanged(IBuilding building, IslandId islandId) => SubscribeAgain();

    private void OnProfitChanged(ProfitCollectBehaviour? profit) => UpdateBadge();
}
