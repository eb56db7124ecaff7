using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;

namespace Harborside.Game.World;

/// <summary>The services that the player's own islands get.</summary>
public sealed class IslandDependencies : BaseIslandDependencies
{
    public required IslandGridTileFactory IslandGridTileFactory { get; init; }

    public required BuildingPropertiesList BuildingPropertiesList { get; init; }

    public required WalkerBalloonSpawnerProperties WalkerBalloonSpawnerProperties { get; init; }

    public required Balance Balance { get; init; }

    public required GameState GameState { get; init; }

    public required GameStats GameStats { get; init; }

    public required CraneManager CraneManager { get; init; }

    public required PopupManager PopupManager { get; init; }

    public required LocalNotificationManager LocalNotificationManager { get; init; }

    public required ExpansionCostManager ExpansionCostManager { get; init; }

    public required TutorialIntermediary TutorialIntermediary { get; init; }

    public required PresentsEventManager PresentsEventManager { get; init; }

    public required LiveOpsEventQueryManager LiveOpsEventQueryManager { get; init; }

    public required GoldCostBucketsProperties GoldCostBucketsProperties { get; init; }

    /// <summary>The videos that shorten waits.</summary>
    public required BaseVideoAdsManager VideoAdsManager { get; init; }
}
