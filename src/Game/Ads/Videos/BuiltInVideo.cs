using System.Numerics;

namespace Harborside.Game.Ads;

/// <summary>A short video: the camera moves over the world map, on which pictures move.</summary>
/// <param name="Text">The key of the text below the video.</param>
/// <param name="From">The position and zoom of the camera at the beginning.</param>
/// <param name="To">The position and zoom of the camera at the end.</param>
/// <param name="Layers">The moving pictures, from back to front.</param>
internal sealed record BuiltInVideo(string Text, float Seconds, VideoCamera From, VideoCamera To, params IReadOnlyList<VideoLayer> Layers);

internal readonly record struct VideoCamera(float X, float Y, float Zoom)
{
    public static VideoCamera Lerp(VideoCamera from, VideoCamera to, float progress) => new(
        float.Lerp(from.X, to.X, progress), float.Lerp(from.Y, to.Y, progress), float.Lerp(from.Zoom, to.Zoom, progress));
}

/// <summary>A picture in a video, which can move by itself.</summary>
/// <param name="X">The position on the map; for pictures in front of the map, relative to the centre of the video.</param>
/// <param name="Y">See <paramref name="X"/>.</param>
/// <param name="Depth">1 for pictures on the map; higher values for pictures in front of it.</param>
internal sealed record VideoLayer(string Picture, float X, float Y, float Scale = 1, float Depth = 1)
{
    /// <summary>How far the picture moves during a cycle.</summary>
    public Vector2 Movement { get; init; }

    /// <summary>The duration of a cycle in seconds, after which the picture starts again; 0 if it lasts as long as the video.</summary>
    public float Cycle { get; init; }

    /// <summary>How much of the first cycle is already over at the beginning, from 0 to 1.</summary>
    public float Phase { get; init; }

    /// <summary>The size at the end of a cycle, relative to that at the beginning.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>Whether the picture is drawn at half its height, because it lies flat on the water.</summary>
    public bool IsFlat { get; init; }

    public Colour Colour { get; init; } = Colour.White;

    /// <summary>How far the picture rocks to both sides, in degrees.</summary>
    public float Rocking { get; init; }

    /// <summary>How far the picture moves up and down.</summary>
    public float Swell { get; init; }

    /// <summary>The opacity at the beginning and at the end of a cycle.</summary>
    public (float From, float To) Alpha { get; init; } = (1, 1);
}
