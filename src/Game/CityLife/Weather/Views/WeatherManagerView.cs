namespace Harborside.Game.CityLife;

/// <summary>Shows the weather of an island. A new state fades in while the previous one fades out.</summary>
public sealed class WeatherManagerView : Component
{
    private const float FadeDuration = 8;

    private readonly List<WeatherStateView> _states = [];
    private readonly WeatherManager _weatherManager;
    private readonly Camera _camera;
    private string? _scriptedKey;

    /// <param name="sky">The parent object of the weather.</param>
    /// <param name="weatherManager">Determines which weather is shown.</param>
    /// <param name="timing">Provides the game time.</param>
    /// <param name="camera">The camera whose view the weather covers.</param>
    public WeatherManagerView(SceneObject sky, WeatherManager weatherManager, Timing timing, Camera camera)
    {
        (_weatherManager, _camera) = (weatherManager, camera);
        sky.Add(this);
        Listen(OnStateChanged, on => weatherManager.StateChangedEvent += on, on => weatherManager.StateChangedEvent -= on);
        OnStateChanged(weatherManager.CurrentStateIndex);
        // If the weather began before the island was shown, it is already partly or fully visible.
        if (_states is [var state])
            state.Strength = (float)Math.Clamp((timing.GameTime - weatherManager.StateStartTime) / FadeDuration, 0, 1);
    }

    /// <summary>From 0, by day, to 1, at night or in the evening.</summary>
    public float Darkness { get; private set; }

    /// <summary>Shows weather for a scripted scene, in addition to that of the island. Null lets it fade out.</summary>
    public void Stage(string? key)
    {
        _scriptedKey = key;
        if (key == null || _states.Exists(state => state.Key == key))
            return;
        _states.Add(new WeatherStateView(Object, key, _camera) { Strength = 1 });
    }

    protected override void OnUpdate()
    {
        var step = Application.Current.Clock.Delta / FadeDuration;
        Darkness = 0;
        for (var index = _states.Count - 1; index >= 0; index--)
        {
            var state = _states[index];
            var isCurrent = state.Key == _weatherManager.CurrentState?.BaseKey || state.Key == _scriptedKey;
            state.Strength = Math.Clamp(state.Strength + (isCurrent ? step : -step), 0, 1);
            if (WeatherStyles.IsDark(state.Key))
                Darkness = MathF.Max(Darkness, state.Strength);
            if (isCurrent || state.Strength > 0)
                continue;
            state.Object.Destroy();
            _states.RemoveAt(index);
        }
    }

    private void OnStateChanged(int index)
    {
        if (_weatherManager.CurrentState is { } current && !_states.Exists(state => state.Key == current.BaseKey))
            _states.Add(new WeatherStateView(Object, current.BaseKey, _camera));
    }
}
