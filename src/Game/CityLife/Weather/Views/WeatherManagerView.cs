namespace Harborside.Game.CityLife;

/// <summary>Shows the weather of an island. One kind fades in while the one before fades out.</summary>
public sealed class WeatherManagerView : Component
{
    private const float FadeDuration = 8;

    private readonly List<WeatherStateView> _states = [];
    private readonly WeatherManager _weatherManager;
    private readonly Camera _camera;
    private string? _staged;

    /// <param name="sky">What it is shown on.</param>
    /// <param name="weatherManager">Says what there is.</param>
    /// <param name="timing">The game's time.</param>
    /// <param name="camera">Sees it.</param>
    public WeatherManagerView(SceneObject sky, WeatherManager weatherManager, Timing timing, Camera camera)
    {
        (_weatherManager, _camera) = (weatherManager, camera);
        sky.Add(this);
        Listen(OnStateChanged, on => weatherManager.StateChangedEvent += on, on => weatherManager.StateChangedEvent -= on);
        OnStateChanged();
        // It may have begun while nobody looked.
        if (_states is [var state])
            state.Strength = (float)Math.Clamp((timing.GameTime - weatherManager.StateStartTime) / FadeDuration, 0, 1);
    }

    /// <summary>Shows weather that begins to leave in this moment.</summary>
    public void ShowLeaving(string key)
    {
        Stage(key);
        Stage(null);
    }

    /// <summary>Shows weather that a story needs, over the island's own. Without a key it leaves.</summary>
    public void Stage(string? key)
    {
        _staged = key;
        if (key == null || _states.Exists(state => state.Key == key))
            return;
        _states.Add(new WeatherStateView(Object, key, _camera) { Strength = 1 });
    }

    protected override void OnUpdate()
    {
        var step = Application.Current.Clock.Delta / FadeDuration;
        for (var index = _states.Count - 1; index >= 0; index--)
        {
            var state = _states[index];
            var isCurrent = state.Key == _weatherManager.CurrentState?.BaseKey || state.Key == _staged;
            state.Strength = Math.Clamp(state.Strength + (isCurrent ? step : -step), 0, 1);
            if (isCurrent || state.Strength > 0)
                continue;
            state.Object.Destroy();
            _states.RemoveAt(index);
        }
    }

    private void OnStateChanged()
    {
        if (_weatherManager.CurrentState is { } current && !_states.Exists(state => state.Key == current.BaseKey))
            _states.Add(new WeatherStateView(Object, current.BaseKey, _camera));
    }
}
