using System.Numerics;

namespace Harborside.Game.Ads;

/// <summary>A postcard that moves for some seconds: a flight over the map.</summary>
/// <param name="Text">What is written below, as a key.</param>
/// <param name="From">Where over the sea the camera begins, and how near it is.</param>
/// <param name="To">Where it ends.</param>
/// <param name="Layers">From back to front.</param>
internal sealed record Film(string Text, float Seconds, FilmView From, FilmView To, params IReadOnlyList<FilmLayer> Layers);

internal readonly record struct FilmView(float X, float Y, float Zoom)
{
    public static FilmView Lerp(FilmView from, FilmView to, float way) => new(
        float.Lerp(from.X, to.X, way), float.Lerp(from.Y, to.Y, way), float.Lerp(from.Zoom, to.Zoom, way));
}

/// <summary>One picture in a film, which may travel and rock while the camera moves.</summary>
/// <param name="X">On the map; for what stands near, from the middle of the card. The same for <paramref name="Y"/>.</param>
/// <param name="Depth">1 for what is on the map, more for what stands near.</param>
internal sealed record FilmLayer(string Picture, float X, float Y, float Scale = 1, float Depth = 1)
{
    /// <summary>How far it travels in its time.</summary>
    public Vector2 Way { get; init; }

    /// <summary>After how many seconds it begins again, as a flake does; 0 for what takes the whole film.</summary>
    public float Cycle { get; init; }

    /// <summary>How much of its time is over when the film begins, from 0 to 1.</summary>
    public float Phase { get; init; }

    /// <summary>How much larger it is at the end.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>Half as high as wide, like all that lies on the water.</summary>
    public bool IsFlat { get; init; }

    public Colour Colour { get; init; } = Colour.White;

    /// <summary>How far it rocks, in degrees, as things on the water do.</summary>
    public float Rocking { get; init; }

    /// <summary>How high it rises and falls.</summary>
    public float Swell { get; init; }

    /// <summary>How clear it is in the beginning and in the end: steam fades, clouds part.</summary>
    public (float From, float To) Alpha { get; init; } = (1, 1);
}
