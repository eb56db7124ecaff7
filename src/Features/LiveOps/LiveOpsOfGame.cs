using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>The managers and groups of game data for timed events.</summary>
public static class LiveOpsOfGame
{
    extension(Game game)
    {
        public AdventCalendarEventManager AdventCalendarEventManager => game.Get<AdventCalendarEventManager>();

        public AdventCalendarEventTrigger AdventCalendarEventTrigger => game.AdventCalendarEventManager.Trigger;

        public LiveOps LiveOps => game.Get<LiveOps>();

        public LiveOpsEventQueryManager LiveOpsEventQueryManager => game.LiveOps.LiveOpsEventQueryManager;

        public PresentsEventManager PresentsEventManager => game.Get<PresentsEventManager>();

        public TreasureChestManager TreasureChestManager => game.Get<TreasureChestManager>();

        public WheelOfFortune WheelOfFortune => game.Get<WheelOfFortune>();

        internal HaldenServerIAPSaleEventTrigger HaldenServerIAPSaleEventTrigger => game.LiveOps.IAPSaleTrigger;
    }

    extension(Properties properties)
    {
        public AdventCalendarEventLocalProperties AdventCalendarEventLocalProperties => properties.Get<AdventCalendarEventLocalProperties>();

        public AdventCalendarEventTriggerProperties AdventCalendarEventTriggerProperties => properties.Get<AdventCalendarEventTriggerProperties>();

        public MultiCurrencyIAPSaleEventTriggerProperties MultiCurrencyIAPSaleEventTriggerProperties =>
            properties.Get<MultiCurrencyIAPSaleEventTriggerProperties>();

        public TreasureChestManagerProperties TreasureChestManagerProperties => properties.Get<TreasureChestManagerProperties>();

        public WheelOfFortuneProperties WheelOfFortuneProperties => properties.Get<WheelOfFortuneProperties>();
    }
}
