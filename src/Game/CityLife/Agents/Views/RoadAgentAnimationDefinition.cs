namespace Harborside.Game.CityLife;

/// <summary>
/// The pictures of one type of walker, either while moving or in a resting state. Resting walkers face the player, so they need only two of
/// the four directions.
/// </summary>
public sealed class RoadAgentAnimationDefinition
{
    // How far one cycle of the drawn steps carries a person, in tiles. With any other value, the feet would slide over the ground.
    private const float StrideLength = 0.22f;

    // Each direction covers an equal part of the full circle.
    private static readonly string[] AllSides = ["sw", "nw", "ne", "se"], SidesInSight = ["sw", "se"];

    private readonly IReadOnlyList<Sprite>[] _pictures, _shadows;
    private readonly RoadAgentBehaviourSettings.State? _rest;

    /// <param name="key">The key of the walker type.</param>
    /// <param name="rest">The resting state, or null for the pictures while moving.</param>
    public RoadAgentAnimationDefinition(string key, RoadAgentBehaviourSettings.State? rest = null)
    {
        _rest = rest;
        var (name, sides) = rest == null ? (key, AllSides) : ($"{key}-{rest.BaseKey}", SidesInSight);
        _pictures = [.. sides.Select(side => Resources.Pictures.GetFrames($"{name}-{side}"))];
        _shadows = [.. sides.Select(side => Resources.Pictures.GetFrames($"{name}-{side}-shadow"))];
    }

    /// <summary>The first picture of each direction, and its shadow.</summary>
    public IEnumerable<Sprite> FirstPictures => _pictures.Concat(_shadows).Select(static frames => frames[0]);

    /// <summary>Returns the frame rate of the animation.</summary>
    /// <param name="speed">In tiles per second.</param>
    public float GetPicturesPerSecond(float speed) =>
        _rest?.PicturesPerSecond ?? speed / StrideLength * _pictures[0].Count;

    /// <param name="angle">The direction of movement, see <see cref="RoadAgent.Angle"/>.</param>
    /// <param name="time">The number of pictures that have been shown, with fractions.</param>
    public (Sprite Picture, Sprite Shadow) GetDirectionalSprite(float angle, float time)
    {
        var side = (int)(angle / 360 * _pictures.Length) % _pictures.Length;
        var (frames, shadows) = (_pictures[side], _shadows[side]);
        var frame = (int)time;
        if (_rest != null)
        {
            // Plays the pictures forwards and then backwards.
            var last = frames.Count - 1;
            frame = last - Math.Abs((frame % Math.Max(1, 2 * last)) - last);
        }
        frame %= frames.Count;
        // Animations with little movement have only one shadow.
        return (frames[frame], shadows[frame % shadows.Count]);
    }
}
