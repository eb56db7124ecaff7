namespace Harborside.Game.CityLife;

/// <summary>A part of the weather, which lies between the town and the camera and fills all that it sees.</summary>
public abstract class WeatherLayer : Renderer
{
    private static readonly Rect Everywhere = new(-100_000, -100_000, 200_000, 200_000);

    protected WeatherLayer(Camera camera)
    {
        Camera = camera;
        SortingLayer = SortingLayer.Weather;
    }

    /// <summary>From 0, when nothing of it is there, to 1.</summary>
    public float Strength { get; set; }

    protected Camera Camera { get; }

    protected override Rect Build() => Everywhere;
}
