using System.Numerics;

namespace Harborside.Engine;

/// <summary>Moves the content of a scroll view while the player doesn't drag it.</summary>
internal sealed class ScrollMotion
{
    // The fraction of its speed that the content keeps after one second.
    private const float KeptSpeed = 0.135f;
    private const float SpringTime = 0.1f;
    private const float GlideTime = 0.05f;
    private const float MinSpeed = 4;
    private const float MinDistance = 0.5f;

    private Vector2 _glide;

    /// <summary>Units per second.</summary>
    public Vector2 Speed { get; set; }

    public void Stop() => (Speed, _glide) = (Vector2.Zero, Vector2.Zero);

    /// <summary>Begins to move smoothly by some distance, but not beyond the end.</summary>
    public void Glide(Vector2 distance, Vector2 position, in ScrollRange range)
    {
        var target = position + _glide + distance;
        Speed = Vector2.Zero;
        _glide = target - range.GetBeyond(target) - position;
    }

    /// <summary>
    /// Measures the speed during a drag. It is averaged over some frames, so that the content doesn't move on if the pointer stops before
    /// it is released.
    /// </summary>
    public void MeasureSpeed(Vector2 distance, float time) => Speed = Vector2.Lerp(Speed, distance / time, Math.Min(1, time * 10));

    public Vector2 Step(Vector2 position, in ScrollRange range, bool isElastic, float time)
    {
        if (_glide != Vector2.Zero)
        {
            var step = _glide.Length() < MinDistance ? _glide : _glide * (1 - MathF.Exp(-time / GlideTime));
            _glide -= step;
            return position + step;
        }
        Speed = Speed.Length() < MinSpeed ? Vector2.Zero : Speed * MathF.Pow(KeptSpeed, time);
        var beyond = range.GetBeyond(position);
        if (beyond == Vector2.Zero)
        {
            var next = position + (Speed * time);
            return isElastic ? next : next - range.GetBeyond(next);
        }
        var kept = MathF.Exp(-time / SpringTime);
        Speed *= kept;
        return position + (Speed * time) - (beyond.Length() < MinDistance ? beyond : beyond * (1 - kept));
    }
}
