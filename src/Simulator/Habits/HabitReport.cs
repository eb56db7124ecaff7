using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Quests;
using Harborside.Game.Tutorial;
using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>Counts on how many days a player came across offers and events that come and go by themselves.</summary>
public sealed class HabitReport(SimulatedGame game, Habit habit)
{
    // Popups that follow the player's own actions.
    private static readonly Type[] RequestedPopups =
    [
        typeof(LevelUpPopupRequest), typeof(CollectVideoMultipliedRewardPopupRequest), typeof(TreasureChestPopupRequest),
        typeof(ReceiveRewardPopupRequest), typeof(RoadSelectionPopupRequest), typeof(BuyExpansionPopupRequest), typeof(IslandPopupRequest),
    ];

    private readonly Dictionary<Encounter, HashSet<DateTime>> _seen = Enum.GetValues<Encounter>()
        .ToDictionary(static view => view, static _ => new HashSet<DateTime>());
    private readonly HashSet<DateTime> _days = [];
    private readonly List<string> _interruptions = [];
    private GameSession? _session;
    private DateTime _visitStart;

    public enum Encounter
    {
        Announcement,
        DailyReward,
        WeeklyChallenges,
        EventIsland,
        Trader,
        FreeChest,
    }

    /// <summary>The tutorials that the player has seen.</summary>
    public HashSet<TutorialType> Tutorials { get; } = [];

    /// <summary>The number of days on which the player came.</summary>
    public int Days => _days.Count;

    public int Count(Encounter view) => _seen[view].Count;

    /// <summary>Call it when the player returns, because the game may have been restarted.</summary>
    public void BeginVisit()
    {
        _visitStart = game.Now;
        _interruptions.Add($"\n{_visitStart:ddd dd.MM.}");
        if (_session == game.Session)
            return;
        _session = game.Session;

        // Unlocks the trader, regardless of which land the player has bought.
        _session.CurrenciesTrader.SetExpansionUnlocked();
        _session.TutorialManager.TutorialStartedEvent += lesson =>
        {
            Tutorials.Add(lesson.TutorialType);
            NoteInterruption($"{lesson.TutorialType}");
        };
        _session.PopupManager.PopupOpenedEvent += request =>
        {
            var name = request is GenericPopupRequest { AnalyticsScreenName: var screen } ? screen : request.GetType().Name;
            if (!RequestedPopups.Contains(request.GetType()) && !name.EndsWith("_walker_balloon", StringComparison.Ordinal) && name != "city_advisor")
                NoteInterruption(name);
        };
        _session.DailyProgressManager.RewardCollectedEvent += () => Note(Encounter.DailyReward);
        _session.PopupManager.PopupOpenedEvent += request => Note(Encounter.Announcement, request is AnnouncementPopupRequest or BaseEventHelpPopupRequest);
    }

    /// <summary>Call it in each step, before the player acts.</summary>
    public void Look()
    {
        var session = _session!;
        _days.Add(game.Now.Date);
        Note(Encounter.WeeklyChallenges, session.WeeklyChallengesEventManager.CurrentState is GameplayEventState.Enabled);
        Note(Encounter.EventIsland, session.EventIslandEventManager.CurrentState is GameplayEventState.Enabled);
        Note(Encounter.Trader, session.CurrenciesTrader.CurrentOffer is { HasExpired: false });
        Note(Encounter.FreeChest, session.TreasureChestManager.WoodenChestTimeExpired);
    }

    public override string ToString() =>
        $"{habit.Name}: {Days} days, level {game.Session.XPLevel.Level}\n"
        + string.Join('\n', _seen.Select(seen => $"{seen.Key,16} {seen.Value.Count,4} {seen.Value.Count / (double)Days,5:p0}"))
        + $"\n{"Tutorials",16} {Tutorials.Count,4}: {string.Join(", ", Tutorials)}"
        + $"\nTutorials and popups that the player hasn't asked for, with the minute of the visit:{string.Concat(_interruptions)}";

    private void NoteInterruption(string what) => _interruptions.Add($" {(game.Now - _visitStart).TotalMinutes:0.0} {what},");

    private void Note(Encounter view, bool isSeen = true)
    {
        if (isSeen)
            _seen[view].Add(game.Now.Date);
    }
}
