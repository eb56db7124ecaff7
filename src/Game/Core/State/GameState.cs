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

    private readonly StorageDictionary _storage;
    private readonly GameStats _gameStats;
    private readonly TrackedLongProperty _totalMinutesPlayed;
    private readonly TrackedLongProperty _totalFiveMinuteSessions;
    private readonly TrackedIntProperty _globalHappiness;
    private readonly TrackedIntProperty _globalPopulation;
    private readonly TrackedIntProperty _globalHousing;
    private readonly TrackedIntProperty _globalEmployees;
    private readonly TrackedIntProperty _globalJobs;
    private readonly DateTime _firstPlayTime;
    private readonly ConnectionTimes _connectionTimes;
    private int _populationAbsDelta;
    private int _employeesAbsDelta;

    public GameState(StorageDictionary storage, PopupManager popupManager, RoutineRunner routineRunner, GameStats gameStats)
    {
        _storage = storage;
        _gameStats = gameStats;
        _totalMinutesPlayed = new TrackedLongProperty(storage.Get("TotalMinutesPlayed", 0L));
        _totalFiveMinuteSessions = new TrackedLongProperty(storage.Get("TotalFiveMinuteSessions", 0L));
        _globalHappiness = new TrackedIntProperty(storage.Get("GlobalHappiness", 0));
        _globalPopulation = new TrackedIntProperty(storage.Get("GlobalPopulation", 0));
        _globalHousing = new TrackedIntProperty(storage.Get("GlobalHousing", 0));
        _globalEmployees = new TrackedIntProperty(storage.Get("GlobalEmployees", 0));
        _globalJobs = new TrackedIntProperty(storage.Get("GlobalJobs", 0));
        _populationAbsDelta = storage.Get("PopulationAbsDelta", 0);
        _employeesAbsDelta = storage.Get("EmployeesAbsDelta", 0);
        _firstPlayTime = storage.GetDateTime("FirstPlayTimeDateTime", AntiCheatDateTime.UtcNow);
        _connectionTimes = new ConnectionTimes(storage);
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

    public int MinutesPlayedInThisSession { get; private set; }

    /// <summary>Grows in steps of eleven.</summary>
    public int SecondsPlayedInThisSession { get; private set; }

    public void AddGlobalPopulation(int amount)
    {
        _globalPopulation.Increment(amount);
        _populationAbsDelta = AddChange(_populationAbsDelta, amount);
    }

    public void AddGlobalHousing(int amount) => _globalHousing.Increment(amount);

    public void AddGlobalHappiness(int amount) => _globalHappiness.Increment(amount);

    public void AddGlobalEmployees(int amount)
    {
        _globalEmployees.Increment(amount);
        _employeesAbsDelta = AddChange(_employeesAbsDelta, amount);
    }

    public void AddGlobalJobs(int amount) => _globalJobs.Increment(amount);

    /// <summary>Takes over the sums of all islands where the running totals have strayed from them.</summary>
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

    public StorageDictionary Serialize()
    {
        _storage.Set("TotalMinutesPlayed", _totalMinutesPlayed.Value);
        _storage.Set("TotalFiveMinuteSessions", _totalFiveMinuteSessions.Value);
        _storage.Set("GlobalHappiness", _globalHappiness.Value);
        _storage.Set("GlobalPopulation", _globalPopulation.Value);
        _storage.Set("GlobalHousing", _globalHousing.Value);
        _storage.Set("GlobalEmployees", _globalEmployees.Value);
        _storage.Set("GlobalJobs", _globalJobs.Value);
        _storage.Set("PopulationAbsDelta", _populationAbsDelta);
        _storage.Set("EmployeesAbsDelta", _employeesAbsDelta);
        _storage.SetDateTime("FirstPlayTimeDateTime", _firstPlayTime);
        _connectionTimes.Serialize();
        return _storage;
    }

    private static int AddChange(int sum, int amount) => sum + Math.Abs(amount) is var changed and <= MaxAbsDelta ? changed : 0;

    private static void Correct(TrackedIntProperty total, int value, string name)
    {
        if (total.Value == value)
            return;
        Log.Error($"Global {name} value is incorrect. Correcting...");
        total.UpdateValue(value);
    }

    // A frame counts one step at most: after an absence it is as long as the whole of it.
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
                SecondsPlayedInThisSession += SecondsStep;
                seconds %= SecondsStep;
            }
            if (minuteSeconds > 60)
            {
                CountMinute();
                minuteSeconds %= 60;
            }
            yield return null;
        }
    }

    private void CountMinute()
    {
        _totalMinutesPlayed.Increment();
        MinutesPlayedInThisSession++;
        if (MinutesPlayedInThisSession == LongSessionMinutes)
            _totalFiveMinuteSessions.Increment();
        _gameStats.MinutePlayed(MinutesPlayedInThisSession - 1, MinutesPlayedInThisSession);
    }
}
