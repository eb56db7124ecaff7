using System.Text.Json.Nodes;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Server;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Lets an event of the calendar begin at once, on whatever day it is.</summary>
internal static class EventStarter
{
    /// <param name="day">One on which it runs.</param>
    /// <param name="days">For how long it goes on.</param>
    /// <param name="farewell">The pack with which the event says goodbye, in place of the one that the calendar names.</param>
    /// <param name="change">Lets it differ from the calendar.</param>
    public static void Start(Game.Core.Game game, string type, DateTime day, double days = 5, string? farewell = null, Action<JsonObject>? change = null)
    {
        var record = EventCalendar.GetEvents(day).OfType<JsonObject>().First(record => (string)record["event_type"]! == type);
        var now = (AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        (record["minimum_days_played"], record["start_timestamp"], record["end_timestamp"]) = (0, (long)now - 1, (long)(now + (days * 86400)));
        if (farewell != null)
            record["end_announcement_key"] = farewell;
        change?.Invoke(record);
        game.Get<Game.LiveOps.LiveOps>().LiveOpsEventsWebManager.ParseReply(new JsonObject { ["sales"] = new JsonArray(record.DeepClone()) }.ToJsonString());
    }

    /// <summary>Waits for the pack of the event.</summary>
    public static void Await(PopupStage stage, IGameplayEventManager manager) =>
        stage.Await(() => manager.CurrentState is GameplayEventState.Enabled);

    /// <summary>Waits for December, and for the doors.</summary>
    public static AdventCalendarEvent StartCalendar(PopupStage stage)
    {
        var (game, trigger) = (stage.Game, stage.Game.Properties.Get<AdventCalendarEventTriggerProperties>());
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(trigger.MinLevel)), CurrenciesEarnedReason.Unknown);
        game.XPLevel.EarnLevelUpReward(trigger.MinLevel, () => { });
        stage.Look.Frames(1, seconds: (trigger.StartDate.AddHours(8) - AntiCheatDateTime.UtcNow).TotalSeconds);
        var manager = game.Get<AdventCalendarEventManager>();
        Await(stage, manager);
        return manager.CurrentEvent!;
    }
}
