using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>What timed events need of the game.</summary>
public sealed record LiveOpsEventDependencies
{
    public required IAPCatalog IAPCatalog { get; init; }

    public required RequestableAssets RequestableAssets { get; init; }

    public required RoutineRunner RoutineRunner { get; init; }

    public required PopupManager PopupManager { get; init; }

    public required Balance Balance { get; init; }

    public required GameStats GameStats { get; init; }

    public required LocalNotificationManager LocalNotificationManager { get; init; }

    public required BuildingPropertiesList BuildingPropertiesList { get; init; }

    public required TutorialIntermediary TutorialIntermediary { get; init; }

    public required MultiCurrencyIAPSaleEventTriggerProperties MultiCurrencyIAPSaleEventTriggerProperties { get; init; }

    public required QuietMoments QuietMoments { get; init; }
}
