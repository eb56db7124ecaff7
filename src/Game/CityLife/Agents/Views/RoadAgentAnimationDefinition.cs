namespace Harborside.Game.CityLife;

/// <summary>How a kind of walker looks on the way or at rest, picture by picture. Who rests turns to the player, so half the sides will do.</summary>
public sealed class RoadAgentAnimationDefinition
{
    // How far the drawn steps carry a person, in tiles: at any other pace the feet slide.
    private const float StrideLength = 0.22f;

    // Each for an equal part of the way round.
    private static readonly string[] AllSides = ["sw", "nw", "ne", "se"], SidesInSight = ["sw", "se"];

    private readonly IReadOnlyList<Sprite>[] _pictures, _shadows;
    private readonly RoadAgentBehaviourState? _rest;

    /// <param name="key">The kind's.</param>
    /// <param name="rest">Null for the way.</param>
    public RoadAgentAnimationDefinition(string key, RoadAgentBehaviourState? rest = null)
    {
        _rest = rest;
        var (name, sides) = rest == null ? (key, AllSides) : ($"{key}-{rest.BaseKey}", SidesInSight);
        _pictures = [.. sides.Select(side => Resources.Pictures.GetFrames($"{name}-{side}"))];
        _shadows = [.. sides.Select(side => Resources.Pictures.GetFrames($"{name}-{side}-shadow"))];
    }

    /// <summary>A picture of each side, and its shadow.</summary>
    public IEnumerable<Sprite> FirstPictures => _pictures.Concat(_shadows).Select(static frames => frames[0]);

    /// <summary>How many pictures go by in a second.</summary>
    /// <param name="speed">In tiles a second.</param>
    public float GetPicturesPerSecond(float speed) =>
        _rest?.PicturesPerSecond ?? speed / StrideLength * _pictures[0].Count;

    /// <param name="angle">Where it heads, see <see cref="RoadAgent.Angle"/>.</param>
    /// <param name="time">How many pictures have gone by.</param>
    public (Sprite Picture, Sprite Shadow) GetDirectionalSprite(float angle, float time)
    {
        var side = (int)(angle / 360 * _pictures.Length) % _pictures.Length;
        var (frames, shadows) = (_pictures[side], _shadows[side]);
        var frame = (int)time;
        if (_rest != null)
        {
            // To the last one and back again.
            var last = frames.Count - 1;
            frame = last - Math.Abs((frame % Math.Max(1, 2 * last)) - last);
        }
        frame %= frames.Count;
        // What hardly moves has one shadow.
        return (frames[frame], shadows[frame % shadows.Count]);
    }
}
