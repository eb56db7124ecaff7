using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The outline of a building on the screen, approximated by a block. One unit is half a tile, to the right and downwards.
/// </summary>
internal readonly struct Silhouette(GridArea area)
{
    private const int Columns = 16;

    private readonly float _middle = area.Center.U - area.Center.V;
    private readonly float _depth = area.Center.U + area.Center.V;
    private readonly float _size = area.Size.U;

    // Larger buildings are higher.
    private float Height => _size + 2.6f;

    /// <summary>Returns the share of this building that another one hides, from 0 to 1.</summary>
    public float GetHiddenShare(Silhouette other)
    {
        if (other._depth <= _depth || MathF.Abs(other._middle - _middle) >= other._size + _size)
            return 0;
        var (all, hidden) = (0f, 0f);
        for (var column = 0; column < Columns; column++)
        {
            var x = _middle + (_size * ((2 * column + 1f) / Columns - 1));
            var (top, bottom) = GetColumn(x);
            var (otherTop, otherBottom) = other.GetColumn(x);
            all += bottom - top;
            hidden += MathF.Max(0, MathF.Min(bottom, otherBottom) - MathF.Max(top, otherTop));
        }
        return hidden / all;
    }

    private (float Top, float Bottom) GetColumn(float x)
    {
        var aside = MathF.Abs(x - _middle);
        return aside < _size ? (_depth - _size + aside - Height, _depth + _size - aside) : (_depth, _depth);
    }
}
