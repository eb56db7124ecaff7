namespace Harborside.Game.CityLife;

/// <summary>All layers of one kind of weather.</summary>
public sealed class WeatherStateView(string key, WeatherLayer[] layers) : Component
{
    public string Key => key;

    /// <summary>From 0, when nothing of it is there, to 1.</summary>
    public float Strength
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var layer in layers)
                layer.Strength = Ease.InOut(value);
        }
    }

    public static WeatherStateView Create(SceneObject parent, string key, Camera camera)
    {
        var layers = WeatherLooks.Create(key);
        var root = new SceneObject(key, parent);
        foreach (var layer in layers)
        {
            layer.Initialize(camera);
            new SceneObject("Layer", root).Add(layer);
        }
        return root.Add(new WeatherStateView(key, layers));
    }
}
