namespace Harborside.Game.CityLife;

/// <summary>All layers of one kind of weather.</summary>
public sealed class WeatherStateView : Component
{
    private readonly WeatherLayer[] _layers;

    /// <param name="camera">Sees it.</param>
    public WeatherStateView(SceneObject parent, string key, Camera camera)
    {
        (Key, _layers) = (key, WeatherStyles.Create(key, camera));
        var root = new SceneObject(key, parent);
        foreach (var layer in _layers)
            new SceneObject("Layer", root).Add(layer);
        root.Add(this);
    }

    public string Key { get; }

    /// <summary>From 0, when nothing of it is there, to 1.</summary>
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
