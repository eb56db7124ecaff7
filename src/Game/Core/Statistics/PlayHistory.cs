using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>Counts sessions and days on which the player has played. Creating an instance counts as a session.</summary>
public sealed class PlayHistory : IStorable
{
    private const string FirstDateTimePlayedKey = "FirstDateTimePlayed";
    private const string LastDatePlayedKey = "LastDatePlayed";

    private readonly StorageDictionary _storage;
    private readonly SavedCounters _counters;
    private readonly TrackedIntProperty _numberOfTimesPlayed;
    private readonly TrackedIntProperty _numberOfDaysPlayed;
    private readonly TrackedIntProperty _daysPlayedStreak;
    private readonly DateTime _lastDatePlayed = AntiCheatDateTime.UtcNow.Date;

    public PlayHistory(StorageDictionary storage)
    {
        _storage = storage;
        _counters = new SavedCounters(storage);
        _numberOfTimesPlayed = _counters.Int("NumberOfTimesPlayed");
        _numberOfDaysPlayed = _counters.Int("NumberOfDaysPlayed");
        _daysPlayedStreak = _counters.Int("DaysPlayedStreak");
        FirstDateTimePlayed = storage.GetDateTime(FirstDateTimePlayedKey, AntiCheatDateTime.UtcNow);

        _numberOfTimesPlayed.Increment();
        Analytics.Session(NumberOfTimesPlayed.Value);
        CountDays((_lastDatePlayed - storage.GetDateTime(LastDatePlayedKey, FirstDateTimePlayed)).Days);
    }

    /// <summary>Limited to the present time, because the computer's clock may have been ahead when the game was begun.</summary>
    public DateTime FirstDateTimePlayed { get => field = AntiCheatDateTime.LimitEnd(field, longestSeconds: 0); }

    public bool IsFirstSessionOfDay { get; private set; }

    public TrackedPropertyReadOnly<int> NumberOfTimesPlayed => _numberOfTimesPlayed;

    public TrackedPropertyReadOnly<int> NumberOfDaysPlayed => _numberOfDaysPlayed;

    public TrackedPropertyReadOnly<int> DaysPlayedStreak => _daysPlayedStreak;

    public TimeSpan TimeSinceCleanGame => AntiCheatDateTime.UtcNow - FirstDateTimePlayed;

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(FirstDateTimePlayedKey, FirstDateTimePlayed);
        _storage.SetDateTime(LastDatePlayedKey, _lastDatePlayed);
        return _counters.Serialize();
    }

    private void CountDays(int daysSinceLastSession)
    {
        if (daysSinceLastSession >= 1)
        {
            IsFirstSessionOfDay = true;
            _numberOfDaysPlayed.Increment();
            Analytics.DayPlayed();
        }
        if (daysSinceLastSession == 1)
        {
            _daysPlayedStreak.Increment();
            Analytics.DaysPlayedStreak(DaysPlayedStreak.Value);
        }
        else if (daysSinceLastSession != 0)
        {
            _daysPlayedStreak.UpdateValue(0);
        }
    }
}
