using System.Text.Json.Nodes;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Server;

namespace Harborside.Game.Tests.LiveOps;

/// <summary>Starts events of the server's calendar at once, whatever the date is.</summary>
internal static class EventStarter
{
    /// <param name="day">A day on which the calendar contains the event.</param>
    /// <param name="days">The duration of the event.</param>
    /// <param name="endAnnouncement">Key of the asset pack that announces the end, in place of the one in the calendar.</param>
    /// <param name="change">Changes the event before it starts.</param>
    public static void Start(Game game, string type, DateTime day, double days = 5, string? endAnnouncement = null, Action<JsonObject>? change = null)
    {
        var record = EventCalendar.GetEvents(day).OfType<JsonObject>().First(record => (string)record["event_type"]! == type);
        var now = (AntiCheatDateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        record["minimum_days_played"] = 0;
        record["start_timestamp"] = (long)now - 1;
        record["end_timestamp"] = (long)(now + (days * 86400));
        if (endAnnouncement != null)
            record["end_announcement_key"] = endAnnouncement;
        change?.Invoke(record);
        game.Get<Harborside.Game.LiveOps.LiveOps>().LiveOpsEventsWebManager.ParseWebRequest(
            new JsonObject { ["sales"] = new JsonArray(record.DeepClone()) }.ToJsonString());
    }

    /// <summary>Starts the presents event, and waits until its asset pack is loaded.</summary>
    public static PresentsEvent StartPresents(PopupStage stage, double days = 5, Action<JsonObject>? change = null)
    {
        StartPresents(stage.Game, days, change);
        var manager = stage.Game.PresentsEventManager;
        Await(stage, manager);
        return manager.CurrentEvent!;
    }

    /// <summary>Starts the presents event. Its asset pack arrives later.</summary>
    public static void StartPresents(Game game, double days = 5, Action<JsonObject>? change = null) =>
        Start(game, "PresentsEvent", new DateTime(2026, 12, 26), days, change: change);

    /// <summary>Waits until the asset pack of the event is loaded.</summary>
    public static void Await(PopupStage stage, IGameplayEventManager manager) =>
        stage.Await(() => manager.CurrentState is GameplayEventState.Enabled);

    /// <summary>Continues the game in December, and waits until the advent calendar is loaded.</summary>
    public static AdventCalendarEvent StartCalendar(PopupStage stage)
    {
        ReachLevelOfCalendar(stage.Game);
        var start = stage.Game.Properties.AdventCalendarEventTriggerProperties.StartDate.AddHours(8);
        stage.Window.Frames(1, seconds: (start - AntiCheatDateTime.UtcNow).TotalSeconds);
        var manager = stage.Game.AdventCalendarEventManager;
        Await(stage, manager);
        return manager.CurrentEvent!;
    }

    /// <summary>Raises the player to the level from which the advent calendar takes place.</summary>
    public static void ReachLevelOfCalendar(Game game)
    {
        var level = game.Properties.AdventCalendarEventTriggerProperties.MinLevel;
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(level)), CurrenciesEarnedReason.Unknown);
        game.XPLevel.EarnLevelUpReward(level, () => { });
    }
}
