using System.Collections;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The weather of an island. Random states follow each other, also while the island isn't shown.</summary>
public sealed class WeatherManager : IStorable
{
    private const string CurrentStateKey = "CurrentState";
    private const string StateStartTimeKey = "StateStartTime";
    private const string StateDurationKey = "StateDuration";

    private readonly StorageDictionary _storage;
    private readonly Timing _timing;
    private readonly PerformanceListener _performanceListener;
    private readonly WeatherManagerProperties _properties;
    private readonly XPLevel _xpLevel;
    private readonly IReadOnlyList<WeatherStateProperties> _states;
    private readonly RestartableRoutine _changeStates;
    private int _currentStateIndex;
    private double _stateDuration;

    public WeatherManager(
        StorageDictionary storage, Timing timing, RoutineRunner routineRunner, PerformanceListener performanceListener,
        WeatherManagerProperties properties, XPLevel xpLevel, IslandId islandId)
    {
        _storage = storage;
        _timing = timing;
        _performanceListener = performanceListener;
        _properties = properties;
        _xpLevel = xpLevel;
        _states = properties.GetStates(islandId);
        _currentStateIndex = storage.Get(CurrentStateKey, 0);
        StateStartTime = storage.Get(StateStartTimeKey, 0.0);
        _stateDuration = storage.Get(StateDurationKey, 0.0);
        _changeStates = new RestartableRoutine(routineRunner, ChangeStates);
        xpLevel.LevelUpEvent += OnLevelUp;
        performanceListener.FeatureToggledEvent += OnFeatureToggled;
        TurnOnOrOff();
    }

    /// <summary>Also raised when the same weather begins again.</summary>
    public event Action? StateChangedEvent;

    /// <summary>Null if there is no weather at the moment.</summary>
    public WeatherStateProperties? CurrentState => _changeStates.IsPlaying ? _states[_currentStateIndex] : null;

    /// <summary>In game time.</summary>
    public double StateStartTime { get; private set; }

    private bool WeatherEffectsEnabled =>
        _properties.Enabled && _performanceListener.IsFeatureActive && _xpLevel.LastRewardedLevel >= _properties.MinimumLevel
        && _states.Count > 0;

    private double TimeLeft => StateStartTime + _stateDuration - _timing.GameTime;

    /// <summary>Stops the weather when the island is no longer used.</summary>
    public void Release()
    {
        _xpLevel.LevelUpEvent -= OnLevelUp;
        _performanceListener.FeatureToggledEvent -= OnFeatureToggled;
        _changeStates.StopRoutine();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(CurrentStateKey, _currentStateIndex);
        _storage.Set(StateStartTimeKey, StateStartTime);
        _storage.Set(StateDurationKey, _stateDuration);
        return _storage;
    }

    private void OnLevelUp(int level) => TurnOnOrOff();

    private void OnFeatureToggled(bool isActive) => TurnOnOrOff();

    private void TurnOnOrOff()
    {
        if (WeatherEffectsEnabled)
        {
            _changeStates.StartRoutine(restartIfPlaying: false);
        }
        else if (_changeStates.IsPlaying)
        {
            _changeStates.StopRoutine();
            _stateDuration = 0;
            StateChangedEvent?.Invoke();
        }
    }

    private IEnumerator ChangeStates()
    {
        while (true)
        {
            if (TimeLeft <= 0 || _currentStateIndex >= _states.Count)
                ChangeState();
            yield return new WaitForGameTimeSeconds(_timing, TimeLeft);
        }
    }

    private void ChangeState()
    {
        var state = _states.PickWeightedRandom(state => state.Weight)!;
        _currentStateIndex = _states.IndexOf(state);
        StateStartTime = _timing.GameTime;
        _stateDuration = state.Duration.PickRandom();
        StateChangedEvent?.Invoke();
    }
}
