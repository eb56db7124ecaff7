using System.Numerics;

namespace Harborside.Engine;

/// <summary>Draws a band along the path that its object took a short time ago.</summary>
public sealed class TrailRenderer : Renderer
{
    // How far the object moves before the trail gets a new point.
    private const float Step = 5;

    private readonly List<Point> _points = [];
    private Vertex[] _mesh = [];

    /// <summary>Seconds until a point of the trail disappears.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>The width at the object. The trail becomes narrower towards its end.</summary>
    public float Width { get; set; } = 10;

    /// <summary>The colour at the object. The trail fades towards its end.</summary>
    public Colour StartColour { get; set; } = Colour.White;

    /// <summary>Removes the trail. It begins again at the present position.</summary>
    public void Clear() => _points.Clear();

    protected internal override void OnLateUpdate()
    {
        var now = Application.Current.Clock.Time;
        var position = new Vector2(Transform.WorldPosition.X, Transform.WorldPosition.Y);
        var old = 0;
        while (old < _points.Count && now - _points[old].Time > Duration)
            old++;
        _points.RemoveRange(0, old);
        if (_points.Count == 0 || Vector2.Distance(_points[^1].Place, position) >= Step)
            _points.Add(new Point(position, now));
        if (_points.Count > 1 || old > 0)
            Change();
    }

    protected internal override void OnDisabled() => Clear();

    protected internal override void Draw(DrawList list)
    {
        if (_points.Count > 1)
            list.Add(Key, Texture.White, Material, null, _mesh.AsSpan(0, (_points.Count - 1) * 4));
    }

    protected override Rect Build()
    {
        var start = new Vector2(Transform.WorldPosition.X, Transform.WorldPosition.Y);
        var (min, max) = (start, start);
        if (_mesh.Length < _points.Count * 4)
            _mesh = new Vertex[_points.Count * 8];
        Vertex left = default, right = default;
        for (var index = 0; index < _points.Count; index++)
        {
            var position = _points[index].Place;
            var before = _points[Math.Max(0, index - 1)].Place;
            var after = _points[Math.Min(_points.Count - 1, index + 1)].Place;
            var age = Math.Clamp((float)(Application.Current.Clock.Time - _points[index].Time) / Duration, 0, 1);
            var colour = Colour.Lerp(StartColour, StartColour.WithAlpha(0), age).ToRgba();
            var side = new Vector2(before.Y - after.Y, after.X - before.X);
            side *= Width * (1 - age) / 2 / MathF.Max(side.Length(), 0.001f);
            var (lastLeft, lastRight) = (left, right);
            left = new Vertex(new Vector3(position + side, Depth), new Vector2(1 - age, 1), colour);
            right = new Vertex(new Vector3(position - side, Depth), new Vector2(1 - age, 0), colour);
            if (index > 0)
            {
                ReadOnlySpan<Vertex> piece = [lastLeft, left, right, lastRight];
                piece.CopyTo(_mesh.AsSpan((index - 1) * 4));
            }
            (min, max) = (Vector2.Min(min, position), Vector2.Max(max, position));
        }
        return Rect.Between(min, max).Grow(Width / 2);
    }

    private readonly record struct Point(Vector2 Place, double Time);
}
