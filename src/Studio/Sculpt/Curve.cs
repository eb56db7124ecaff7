/*
 * Evaluates a quadratic Bézier and finds its parameter nearest to a point, which Shape.Lock needs
 * for every distance. The constructor precomputes the cubic's terms that do not depend on that
 * point.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>A quadratic curve between two points that bends towards a third.</summary>
public sealed class Curve
{
    private readonly Vector3 _from, _rise, _turn;
    private readonly float _scale, _kx, _riseSquared;

    public Curve(Vector3 from, Vector3 bend, Vector3 to)
    {
        _from = from;
        _rise = bend - from;
        _turn = from - 2 * bend + to;
        // A bend midway between the ends gives zero here, and the division below would fail. The
        // nudge shifts At(1) by about 0.005.
        if (_turn.LengthSquared() < 1e-5f) _turn += new Vector3(0.004f, 0.003f, 0.002f);
        _scale = 1 / _turn.LengthSquared();
        _kx = _scale * Vector3.Dot(_rise, _turn);
        _riseSquared = _rise.LengthSquared();
    }

    public Vector3 At(float t) => _from + (2 * _rise + _turn * t) * t;

    /// <summary>
    /// Half the derivative, not normalized.
    /// </summary>
    public Vector3 Along(float t) => _rise + _turn * t;

    /// <summary>Returns the parameter t of the nearest point, a root of a cubic equation.</summary>
    public float Nearest(Vector3 p)
    {
        var d = _from - p;
        var ky = _scale * (2 * _riseSquared + Vector3.Dot(d, _turn)) / 3;
        var kz = _scale * Vector3.Dot(d, _rise);
        // Substituting t = u - _kx leaves u³ + 3au + b = 0; the sign of h tells one real root from
        // three.
        var a = ky - _kx * _kx;
        var b = _kx * (2 * _kx * _kx - 3 * ky) + kz;
        var h = b * b + 4 * a * a * a;
        if (h >= 0)
        {
            h = MathF.Sqrt(h);
            return Math.Clamp(MathF.Cbrt((h - b) / 2) + MathF.Cbrt((-h - b) / 2) - _kx, 0, 1);
        }
        var z = MathF.Sqrt(-a);
        var v = MathF.Acos(Math.Clamp(b / (a * z * 2), -1, 1)) / 3;
        var (m, n) = (MathF.Cos(v), MathF.Sin(v) * 1.7320508f);
        // The skipped middle root is a local maximum of distance.
        float first = Math.Clamp(2 * m * z - _kx, 0, 1), second = Math.Clamp((-n - m) * z - _kx, 0, 1);
        return Vector3.DistanceSquared(p, At(first)) < Vector3.DistanceSquared(p, At(second)) ? first : second;
    }
}
