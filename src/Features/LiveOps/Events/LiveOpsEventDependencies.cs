using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;

namespace Harborside.Game.LiveOps;

/// <summary>The parts of the game that timed events use.</summary>
public sealed class LiveOpsEventDependencies(Game game)
{
    public IAPCatalog IAPCatalog { get; } = game.Get<IAPStore>().Catalog;

    public RequestableAssets RequestableAssets { get; } = game.RequestableAssets;

    public RoutineRunner RoutineRunner { get; } = game.GameRoutineRunner;

    public PopupManager PopupManager { get; } = game.PopupManager;

    public Balance Balance { get; } = game.Balance;

    public GameStats GameStats { get; } = game.GameStats;

    public LocalNotificationManager LocalNotificationManager { get; } = game.LocalNotificationManager;

    public BuildingPropertiesList BuildingPropertiesList { get; } = game.Properties.BuildingPropertiesList;

    public TutorialIntermediary TutorialIntermediary { get; } = game.TutorialIntermediary;

    public MultiCurrencyIAPSaleEventTriggerProperties MultiCurrencyIAPSaleEventTriggerProperties { get; } =
        game.Properties.MultiCurrencyIAPSaleEventTriggerProperties;
}
