namespace Harborside.Game.CityLife;

/// <summary>A layer of the weather. It lies between the town and the camera, and covers the whole view.</summary>
public abstract class WeatherStateComponentView : Renderer
{
    private static readonly Rect Everywhere = new(-100_000, -100_000, 200_000, 200_000);

    protected WeatherStateComponentView(Camera camera)
    {
        Camera = camera;
        SortingLayer = SortingLayer.Weather;
    }

    /// <summary>From 0, which is invisible, to 1.</summary>
    public float Strength { get; set; }

    protected Camera Camera { get; }

    protected override Rect Build() => Everywhere;
}
