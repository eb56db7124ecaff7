using System.Numerics;

namespace Harborside.Engine;

/// <summary>How the content of a scroll view moves while nobody holds it.</summary>
internal sealed class ScrollMotion
{
    // The share of its speed that the content keeps after a second.
    private const float KeptSpeed = 0.135f;
    private const float SpringTime = 0.1f;
    private const float GlideTime = 0.05f;
    private const float SlowestSpeed = 4;
    private const float SmallestWay = 0.5f;

    private Vector2 _glide;

    /// <summary>Units a second.</summary>
    public Vector2 Speed { get; set; }

    public void Stop() => (Speed, _glide) = (Vector2.Zero, Vector2.Zero);

    /// <summary>Softly goes some way further, at most to the end.</summary>
    public void Glide(Vector2 way, Vector2 position, in ScrollRange range)
    {
        var goal = position + _glide + way;
        Speed = Vector2.Zero;
        _glide = goal - range.GetBeyond(goal) - position;
    }

    /// <summary>Learns the speed from a finger: averaged over some frames, so that one that stops before it lifts throws nothing.</summary>
    public void Follow(Vector2 way, float time) => Speed = Vector2.Lerp(Speed, way / time, Math.Min(1, time * 10));

    public Vector2 Step(Vector2 position, in ScrollRange range, bool isElastic, float time)
    {
        if (_glide != Vector2.Zero)
        {
            var step = _glide.Length() < SmallestWay ? _glide : _glide * (1 - MathF.Exp(-time / GlideTime));
            _glide -= step;
            return position + step;
        }
        Speed = Speed.Length() < SlowestSpeed ? Vector2.Zero : Speed * MathF.Pow(KeptSpeed, time);
        var beyond = range.GetBeyond(position);
        if (beyond == Vector2.Zero)
        {
            var next = position + (Speed * time);
            return isElastic ? next : next - range.GetBeyond(next);
        }
        var kept = MathF.Exp(-time / SpringTime);
        Speed *= kept;
        return position + (Speed * time) - (beyond.Length() < SmallestWay ? beyond : beyond * (1 - kept));
    }
}
