using System.Numerics;

namespace Harborside.Packer;

/// <summary>
/// Covers the visible pixels of a picture with few horizontal strips with slanted ends, one or two beside each other, that contain little
/// empty area. The game draws only these strips.
/// </summary>
internal sealed class StripCutter
{
    // Cost of one more strip: the area in square world units that takes as long to draw.
    private const float Price = 1600;

    // Maximum number of heights at which the picture can be cut. More hardly save any area.
    private const int MaxCuts = 100;

    private const int Nothing = int.MaxValue;

    private readonly int _width, _height;
    private readonly float _price;

    // For each row: the number of empty pixels at the left and right end, and the distance from each end to the far side of the widest gap.
    // Without a gap that is 0.
    private readonly int[] _left, _right, _leftPastGap, _rightPastGap;
    private readonly Vector2[] _hull;

    private StripCutter(bool[] seen, int width, float pixelsPerUnit)
    {
        _width = width;
        _height = seen.Length / width;
        _price = Price * pixelsPerUnit * pixelsPerUnit;
        _left = new int[_height];
        _right = new int[_height];
        _leftPastGap = new int[_height];
        _rightPastGap = new int[_height];
        _hull = new Vector2[_height + 1];
        for (var row = 0; row < _height; row++) Measure(seen, row);
    }

    /// <param name="seen">The pixels that must be covered, by rows from the bottom up.</param>
    /// <param name="width">Pixels per row.</param>
    /// <param name="pixelsPerUnit">Pixels per world unit.</param>
    /// <returns>
    /// Six numbers for each strip: its bottom and top, the left and right end of its bottom edge, then those of its top edge.
    /// </returns>
    public static float[] Cut(bool[] seen, int width, float pixelsPerUnit) =>
        [.. new StripCutter(seen, width, pixelsPerUnit).Cut().SelectMany(s => (float[])[s.Foot, s.Top, s.Left.X, s.Right.X, s.Left.Y, s.Right.Y])];

    private void Measure(bool[] seen, int row)
    {
        var start = row * _width;
        var end = 0;
        var widest = 0;
        for (var x = 0; x < _width; x++)
        {
            if (!seen[start + x]) continue;
            if (end == 0) _left[row] = x;
            else if (x - end > widest)
            {
                widest = x - end;
                _leftPastGap[row] = x;
                _rightPastGap[row] = _width - end;
            }
            end = x + 1;
        }
        _right[row] = _width - end;
        if (end == 0)
        {
            _left[row] = Nothing;
            _right[row] = Nothing;
            _leftPastGap[row] = Nothing;
            _rightPastGap[row] = Nothing;
        }
    }

    // Dynamic programming: the cheapest cover up to each height extends the cheapest cover up to a lower one.
    private List<VisibleStrip> Cut()
    {
        var cuts = Math.Min(MaxCuts, _height);
        var ways = new (float Cost, int From, VisibleStrip[] Strips)[cuts + 1];
        for (var to = 1; to <= cuts; to++)
        {
            ways[to].Cost = float.MaxValue;
            for (var from = 0; from < to; from++)
            {
                if (ways[from].Cost >= ways[to].Cost) continue;
                var strips = Cover(from * _height / cuts, to * _height / cuts);
                var cost = ways[from].Cost + FindCost(strips);
                if (cost < ways[to].Cost) ways[to] = (cost, from, strips);
            }
        }
        List<VisibleStrip> all = [];
        for (var to = cuts; to > 0; to = ways[to].From) all.AddRange(ways[to].Strips);
        return all;
    }

    private float FindCost(VisibleStrip[] strips) => strips.Sum(strip => strip.Area + _price);

    private VisibleStrip[] Cover(int foot, int top)
    {
        if (!_left.AsSpan(foot, top - foot).ContainsAnyExcept(Nothing)) return [];
        var width = new Vector2(_width);
        var whole = new VisibleStrip(foot, top, Lean(_left, foot, top), width - Lean(_right, foot, top));
        if (!whole.IsSound)
            whole = whole with { Left = new(MathF.Min(whole.Left.X, whole.Left.Y)), Right = new(MathF.Max(whole.Right.X, whole.Right.Y)) };
        if (_leftPastGap.AsSpan(foot, top - foot).Contains(0)) return [whole];

        var gap = new VisibleStrip(foot, top, width - Lean(_rightPastGap, foot, top), Lean(_leftPastGap, foot, top));
        VisibleStrip[] parts = [whole with { Right = gap.Left }, whole with { Left = gap.Right }];
        return gap.IsSound && gap.Area > _price && Array.TrueForAll(parts, part => part.IsSound) ? parts : [whole];
    }

    // Finds the slanted edge that cuts off the most empty pixels at one side: the distance from that side at the bottom and at the top.
    private Vector2 Lean(int[] empty, int foot, int top)
    {
        var (count, height) = (0, top - foot);
        for (var y = 0; y <= height; y++)
        {
            var corner = new Vector2(y, Math.Min(y > 0 ? empty[foot + y - 1] : Nothing, y < height ? empty[foot + y] : Nothing));
            if (corner.Y >= Nothing) continue;
            while (count > 1 && IsHidden(_hull[count - 1], _hull[count - 2], corner)) count--;
            _hull[count++] = corner;
        }
        var corners = _hull.AsSpan(0, count);
        var edge = 1;
        while (edge < count - 1 && corners[edge].X < height / 2f) edge++;
        var (start, way) = (corners[edge - 1], corners[edge] - corners[edge - 1]);
        var (atFoot, atTop) = (start.Y - start.X * way.Y / way.X, start.Y + (height - start.X) * way.Y / way.X);
        // The edge must stay inside the picture, because other pictures may be next to it in the texture atlas.
        if (atFoot >= 0 && atTop >= 0) return new(atFoot, atTop);
        var steepest = float.MaxValue;
        foreach (var corner in corners)
        {
            var distance = atFoot < 0 ? corner.X : height - corner.X;
            if (distance > 0) steepest = MathF.Min(steepest, corner.Y / distance);
        }
        return atFoot < 0 ? new(0, steepest * height) : new(steepest * height, 0);
    }

    private static bool IsHidden(Vector2 corner, Vector2 before, Vector2 next) =>
        (corner.X - before.X) * (next.Y - corner.Y) <= (corner.Y - before.Y) * (next.X - corner.X);

    /// <param name="Left">X of the left edge at the bottom and at the top.</param>
    /// <param name="Right">X of the right edge at the bottom and at the top.</param>
    private readonly record struct VisibleStrip(int Foot, int Top, Vector2 Left, Vector2 Right)
    {
        public float Area => (Top - Foot) * (Right.X - Left.X + Right.Y - Left.Y) / 2;

        public bool IsSound => Left.X <= Right.X && Left.Y <= Right.Y;
    }
}
