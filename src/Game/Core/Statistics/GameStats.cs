using Harborside.Game.Backend;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;
using Harborside.Protocol;

namespace Harborside.Game.Core;

/// <summary>
/// Counts what the player has done since the game was begun. All features report here. Quests observe the counters, and analytics events
/// contain the new totals.
/// </summary>
public sealed partial class GameStats(SavedCounters counters, PlayHistory history) : IStorable, IProfileDataProvider
{
    public const string LastDateTimePlayedKey = "LastDateTimePlayed";

    private const string FirstDateTimePlayedKey = "FirstDateTimePlayed";

    /// <summary>Loads the counters, and counts a new session.</summary>
    public GameStats(StorageDictionary storage)
        : this(new SavedCounters(storage), new PlayHistory(storage))
    {
    }

    // The dates alone are no reason to send the profile again.
    event Action? IProfileDataProvider.ProfileDataChangedEvent
    {
        add { }
        remove { }
    }

    public DateTime FirstDateTimePlayed => history.FirstDateTimePlayed;

    public bool IsFirstSessionOfDay => history.IsFirstSessionOfDay;

    public TrackedPropertyReadOnly<int> NumberOfTimesPlayed => history.NumberOfTimesPlayed;

    public TrackedPropertyReadOnly<int> DaysPlayedStreak => history.DaysPlayedStreak;

    public int NumberOfDaysPlayed => history.NumberOfDaysPlayed.Value;

    public int TotalDaysSinceCleanGame => history.TimeSinceCleanGame.Days;

    public int TotalHoursSinceCleanGame => (int)history.TimeSinceCleanGame.TotalHours;

    public int TotalMinutesSinceCleanGame => (int)history.TimeSinceCleanGame.TotalMinutes;

    private int SessionCount => NumberOfTimesPlayed.Value;

    /// <summary>Reports the state of the game at the start of a session.</summary>
    public void CountSession(int level, long gold, int buildings) =>
        Analytics.SessionStats(SessionCount, level, gold, buildings, NumberOfExpansionsPurchased.Value);

    /// <param name="newMinutes">The minutes played in this session.</param>
    public void MinutePlayed(int oldMinutes, int newMinutes) =>
        Analytics.MinutePlayed(oldMinutes, newMinutes, TotalHoursSinceCleanGame, SessionCount);

    public void LevelUp(int oldLevel, int newLevel, int population, int happiness, int jobs, long totalMinutesPlayed) =>
        Analytics.LevelUp(oldLevel, newLevel, population, happiness, jobs, totalMinutesPlayed, SessionCount);

    public void AddDataToProfileData(StringDictionaryBuilder profileData) => profileData
        .SetDateTime(FirstDateTimePlayedKey, FirstDateTimePlayed)
        .SetDateTime(LastDateTimePlayedKey, AntiCheatDateTime.UtcNow);

    public void AddRequestedProfileDataKeys(List<string> keys) => keys.AddRange([FirstDateTimePlayedKey, LastDateTimePlayedKey]);

    public StorageDictionary Serialize()
    {
        history.Serialize();
        return counters.Serialize();
    }
}
