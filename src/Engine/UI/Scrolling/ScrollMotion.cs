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

    // Units per second.
    private Vector2 _speed;
    private Vector2 _glide;

    public void Stop() => (_speed, _glide) = (Vector2.Zero, Vector2.Zero);

    /// <summary>Begins to move smoothly by some distance, but not beyond the end.</summary>
    public void Glide(Vector2 distance, Vector2 position, in ScrollRange range)
    {
        var target = position + _glide + distance;
        _speed = Vector2.Zero;
        _glide = target - range.GetBeyond(target) - position;
    }

    /// <summary>
    /// Measures the speed during a drag. It is averaged over some frames, so that the content doesn't move on if the pointer stops before
    /// it is released.
    /// </summary>
    public void MeasureSpeed(Vector2 distance, float time) => _speed = Vector2.Lerp(_speed, distance / time, Math.Min(1, time * 10));

    public Vector2 Step(Vector2 position, in ScrollRange range, float time)
    {
        if (_glide != Vector2.Zero)
        {
            var step = _glide.Length() < MinDistance ? _glide : _glide * (1 - MathF.Exp(-time / GlideTime));
            _glide -= step;
            return position + step;
        }
        _speed = _speed.Length() < MinSpeed ? Vector2.Zero : _speed * MathF.Pow(KeptSpeed, time);
        var beyond = range.GetBeyond(position);
        if (beyond == Vector2.Zero)
            return position + (_speed * time);
        var kept = MathF.Exp(-time / SpringTime);
        _speed *= kept;
        return position + (_speed * time) - (beyond.Length() < MinDistance ? beyond : beyond * (1 - kept));
    }
}
