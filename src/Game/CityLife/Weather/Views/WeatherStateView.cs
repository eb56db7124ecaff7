namespace Harborside.Game.CityLife;

/// <summary>All layers of one weather state.</summary>
public sealed class WeatherStateView : Component
{
    private readonly WeatherStateComponentView[] _layers;

    /// <param name="camera">The camera whose view the weather covers.</param>
    public WeatherStateView(SceneObject parent, string key, Camera camera)
    {
        (Key, _layers) = (key, WeatherStyles.Create(key, camera));
        var root = new SceneObject(key, parent);
        foreach (var layer in _layers)
            new SceneObject("Layer", root).Add(layer);
        root.Add(this);
    }

    public string Key { get; }

    /// <summary>From 0, which is invisible, to 1.</summary>
    public float Strength
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var layer in _layers)
                layer.Strength = Ease.InOut(value);
        }
    }
}
