using Harborside.Game.Analytics;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>When the player came to play. Every game session counts itself by creating one.</summary>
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
        AnalyticsEvents.Session(NumberOfTimesPlayed.Value);
        CountDays((_lastDatePlayed - storage.GetDateTime(LastDatePlayedKey, FirstDateTimePlayed)).Days);
    }

    /// <summary>Never lies ahead: the computer's clock may have been wrong then, and a server may say so only later.</summary>
    public DateTime FirstDateTimePlayed { get => field = AntiCheatDateTime.LimitEnd(field, longestSeconds: 0); }

    public bool IsFirstSessionOfDay { get; private set; }

    public TrackedPropertyReadOnly<int> NumberOfTimesPlayed => _numberOfTimesPlayed;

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
            AnalyticsEvents.DayPlayed();
        }
        if (daysSinceLastSession == 1)
        {
            _daysPlayedStreak.Increment();
            AnalyticsEvents.DaysPlayedStreak(DaysPlayedStreak.Value);
        }
        else if (daysSinceLastSession != 0)
        {
            _daysPlayedStreak.UpdateValue(0);
        }
    }
}
