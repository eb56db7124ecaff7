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
        CurrentStateIndex = storage.Get(CurrentStateKey, 0);
        StateStartTime = storage.Get(StateStartTimeKey, 0.0);
        _stateDuration = storage.Get(StateDurationKey, 0.0);
        _changeStates = new RestartableRoutine(routineRunner, ChangeStates);
        xpLevel.LevelUpEvent += OnLevelUp;
        performanceListener.FeatureToggledEvent += OnFeatureToggled;
        IsPerformanceEnabled = performanceListener.IsFeatureActive;
    }

    /// <summary>Raised with <see cref="WeatherEffectsEnabled"/>.</summary>
    public event Action<bool>? IsEnabledChangedEvent;

    /// <summary>Raised with the index of the new state, also when the same weather begins again.</summary>
    public event Action<int>? StateChangedEvent;

    /// <summary>Raised when the time of a state is over, before the next one begins.</summary>
    public event Action? StateExpiredEvent;

    public int CurrentStateIndex { get; private set; }

    /// <summary>Null if there is no weather at the moment.</summary>
    public WeatherStateProperties? CurrentState => _changeStates.IsPlaying ? _states[CurrentStateIndex] : null;

    /// <summary>In game time.</summary>
    public double StateStartTime { get; private set; }

    public bool IsStateExpired => TimeLeft <= 0;

    /// <summary>Whether the computer is fast enough for weather.</summary>
    public bool IsPerformanceEnabled
    {
        get;
        set
        {
            field = value;
            TurnOnOrOff();
        }
    }

    public bool WeatherEffectsEnabled =>
        _properties.Enabled && IsPerformanceEnabled && _xpLevel.LastRewardedLevel >= _properties.MinimumLevel && _states.Count > 0;

    private double TimeLeft => StateStartTime + _stateDuration - _timing.GameTime;

    /// <param name="index">The position of the state among those of the island.</param>
    /// <param name="startTime">In game time.</param>
    /// <param name="duration">The seconds until a random state follows.</param>
    public void SetState(int index, double startTime, double duration)
    {
        BeginState(index, startTime, duration);
        if (_changeStates.IsPlaying)
            _changeStates.StartRoutine(restartIfPlaying: true);
    }

    /// <summary>Stops the weather when the island is no longer used.</summary>
    public void Release()
    {
        _xpLevel.LevelUpEvent -= OnLevelUp;
        _performanceListener.FeatureToggledEvent -= OnFeatureToggled;
        _changeStates.StopRoutine();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(CurrentStateKey, CurrentStateIndex);
        _storage.Set(StateStartTimeKey, StateStartTime);
        _storage.Set(StateDurationKey, _stateDuration);
        return _storage;
    }

    private void OnLevelUp(int level) => TurnOnOrOff();

    private void OnFeatureToggled(bool isActive) => IsPerformanceEnabled = isActive;

    private void TurnOnOrOff()
    {
        if (WeatherEffectsEnabled == _changeStates.IsPlaying)
            return;
        if (WeatherEffectsEnabled)
        {
            _changeStates.StartRoutine(restartIfPlaying: false);
        }
        else
        {
            _changeStates.StopRoutine();
            _stateDuration = 0;
        }
        IsEnabledChangedEvent?.Invoke(WeatherEffectsEnabled);
    }

    private IEnumerator ChangeStates()
    {
        while (true)
        {
            if (IsStateExpired || CurrentStateIndex >= _states.Count)
                ChangeState();
            yield return new WaitForGameTimeSeconds(_timing, TimeLeft);
            StateExpiredEvent?.Invoke();
        }
    }

    private void ChangeState()
    {
        var state = _states.PickWeightedRandom(state => state.Weight)!;
        BeginState(_states.IndexOf(state), _timing.GameTime, state.Duration.PickRandom());
    }

    private void BeginState(int index, double startTime, double duration)
    {
        CurrentStateIndex = index;
        StateStartTime = startTime;
        _stateDuration = duration;
        StateChangedEvent?.Invoke(index);
    }
}
