using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Core;

/// <summary>The totals of all islands, and the time played.</summary>
public sealed class GameState : IStorable
{
    private const int SecondsStep = 11;
    private const int LongSessionMinutes = 5;
    private const int MaxAbsDelta = 25;
    private const string FirstPlayTimeKey = "FirstPlayTimeDateTime";

    private readonly StorageDictionary _storage;
    private readonly GameStats _gameStats;
    private readonly SavedCounters _counters;
    private readonly TrackedLongProperty _totalMinutesPlayed;
    private readonly TrackedLongProperty _totalFiveMinuteSessions;
    private readonly TrackedIntProperty _globalHappiness;
    private readonly TrackedIntProperty _globalPopulation;
    private readonly TrackedIntProperty _globalHousing;
    private readonly TrackedIntProperty _globalEmployees;
    private readonly TrackedIntProperty _globalJobs;
    private readonly TrackedIntProperty _populationAbsDelta;
    private readonly TrackedIntProperty _employeesAbsDelta;
    private readonly DateTime _firstPlayTime;
    private readonly ConnectionTimes _connectionTimes;
    private readonly UpdateNotice _updateNotice;

    public GameState(StorageDictionary storage, PopupManager popupManager, RoutineRunner routineRunner, GameStats gameStats)
    {
        _storage = storage;
        _gameStats = gameStats;
        _counters = new SavedCounters(storage);
        _totalMinutesPlayed = _counters.Long("TotalMinutesPlayed");
        _totalFiveMinuteSessions = _counters.Long("TotalFiveMinuteSessions");
        _globalHappiness = _counters.Int("GlobalHappiness");
        _globalPopulation = _counters.Int("GlobalPopulation");
        _globalHousing = _counters.Int("GlobalHousing");
        _globalEmployees = _counters.Int("GlobalEmployees");
        _globalJobs = _counters.Int("GlobalJobs");
        _populationAbsDelta = _counters.Int("PopulationAbsDelta");
        _employeesAbsDelta = _counters.Int("EmployeesAbsDelta");
        _firstPlayTime = storage.GetDateTime(FirstPlayTimeKey, AntiCheatDateTime.UtcNow);
        _connectionTimes = new ConnectionTimes(storage);
        _updateNotice = new UpdateNotice(storage, popupManager);
        routineRunner.BeginRoutine(CountPlayTime());
    }

    public TrackedPropertyReadOnly<long> TotalMinutesPlayed => _totalMinutesPlayed;

    /// <summary>How many sessions lasted at least five minutes.</summary>
    public TrackedPropertyReadOnly<long> TotalFiveMinuteSessions => _totalFiveMinuteSessions;

    public TrackedPropertyReadOnly<int> GlobalHappiness => _globalHappiness;

    public TrackedPropertyReadOnly<int> GlobalPopulation => _globalPopulation;

    public TrackedPropertyReadOnly<int> GlobalHousing => _globalHousing;

    public TrackedPropertyReadOnly<int> GlobalEmployees => _globalEmployees;

    public TrackedPropertyReadOnly<int> GlobalJobs => _globalJobs;

    public int MinutesPlayedInThisSession { get; set; }

    /// <summary>In seconds; increases in steps of 11.</summary>
    public int SecondsPlayedInThisSession { get; set; }

    public void AddGlobalPopulation(int amount)
    {
        _globalPopulation.Increment(amount);
        AddChange(_populationAbsDelta, amount);
    }

    public void AddGlobalHousing(int amount) => _globalHousing.Increment(amount);

    public void AddGlobalHappiness(int amount) => _globalHappiness.Increment(amount);

    public void AddGlobalEmployees(int amount)
    {
        _globalEmployees.Increment(amount);
        AddChange(_employeesAbsDelta, amount);
    }

    public void AddGlobalJobs(int amount) => _globalJobs.Increment(amount);

    /// <summary>Replaces the totals with the sums of all islands, and logs an error for each that was different.</summary>
    public void CorrectGlobalIslandStatsIfNeeded(int population, int housing, int happiness, int employees, int jobs)
    {
        Correct(_globalPopulation, population, "population");
        Correct(_globalHousing, housing, "housing");
        Correct(_globalHappiness, happiness, "happiness");
        Correct(_globalEmployees, employees, "employees");
        Correct(_globalJobs, jobs, "jobs");
    }

    /// <inheritdoc cref="ConnectionTimes.Track"/>
    public void TrackNetworkConnectionState(NetworkConnectionState state) => _connectionTimes.Track(state);

    /// <inheritdoc cref="UpdateNotice.Show"/>
    public void ShowUpdate(bool force) => _updateNotice.Show(force);

    /// <summary>Counts a minute of play.</summary>
    public void MinutePlayed()
    {
        _totalMinutesPlayed.Increment();
        MinutesPlayedInThisSession++;
        if (MinutesPlayedInThisSession == LongSessionMinutes)
            _totalFiveMinuteSessions.Increment();
        _gameStats.MinutePlayed(MinutesPlayedInThisSession - 1, MinutesPlayedInThisSession);
    }

    /// <summary>Counts 11 seconds of play.</summary>
    public void SecondPlayed11() => SecondsPlayedInThisSession += SecondsStep;

    public StorageDictionary Serialize()
    {
        _storage.SetDateTime(FirstPlayTimeKey, _firstPlayTime);
        _connectionTimes.Serialize();
        _updateNotice.Serialize();
        return _counters.Serialize();
    }

    private static void AddChange(TrackedIntProperty sum, int amount) =>
        sum.UpdateValue(sum.Value + Math.Abs(amount) is var changed and <= MaxAbsDelta ? changed : 0);

    private static void Correct(TrackedIntProperty total, int value, string name)
    {
        if (total.Value == value)
            return;
        Log.Error($"Global {name} value is incorrect. Correcting...");
        total.UpdateValue(value);
    }

    // Counts at most one step per frame, because the first frame after a pause is as long as the whole pause.
    private IEnumerator CountPlayTime()
    {
        var seconds = 0.0;
        var minuteSeconds = 0.0;
        while (true)
        {
            var frame = Application.Current.Clock.RealDelta;
            seconds += frame;
            minuteSeconds += frame;
            if (seconds > SecondsStep)
            {
                SecondPlayed11();
                seconds %= SecondsStep;
            }
            if (minuteSeconds > 60)
            {
                MinutePlayed();
                minuteSeconds %= 60;
            }
            yield return null;
        }
    }
}
