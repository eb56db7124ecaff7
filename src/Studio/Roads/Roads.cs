using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Draws the streets flat in tile units; the canvas matrix lays them on the ground.</summary>
public sealed class Roads(IReadOnlySet<(int U, int V)> tiles)
{
    private const float Pavement = 0.17f, Kerb = 0.028f, Line = 0.030f;

    private static readonly (int U, int V)[] Sides = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    public void Draw(SKCanvas canvas)
    {
        using var ground = Union(0.0f);
        using var lane = Union(Pavement);
        using var rounded = SKPathEffect.CreateCorner(0.16f);

        canvas.Save();
        canvas.Translate(0.035f, 0.035f);
        Fill(canvas, ground, Tint.Of(0x5E7A30, 0.55f), rounded);
        canvas.Restore();
        Fill(canvas, ground, Tint.Of(0xEDE3D2), rounded);
        Slabs(canvas, ground);
        Stroke(canvas, ground, Tint.Of(0xC4B7A4), 0.02f, rounded);

        Fill(canvas, lane, Tint.Of(0x858B9C), rounded);
        canvas.Save();
        canvas.ClipPath(lane, antialias: true);
        Stroke(canvas, lane, Tint.Of(0x5B6076, 0.45f), 0.11f, rounded);
        canvas.Restore();
        Stroke(canvas, lane, Tint.Of(0xFFFBF2), Kerb, rounded);
        foreach (var tile in tiles) Markings(canvas, tile);
    }

    private bool Joins((int U, int V) tile, (int U, int V) side) => tiles.Contains((tile.U + side.U, tile.V + side.V));

    private SKPath Union(float inset)
    {
        var all = new SKPath();
        foreach (var tile in tiles)
        {
            Join(new(tile.U + inset, tile.V + inset, tile.U + 1 - inset, tile.V + 1 - inset));
            foreach (var side in Sides.Where(s => inset > 0 && Joins(tile, s)))
            {
                float u = tile.U + 0.5f + side.U * 0.5f, v = tile.V + 0.5f + side.V * 0.5f;
                float halfU = side.U == 0 ? 0.5f - inset : inset + 0.01f, halfV = side.V == 0 ? 0.5f - inset : inset + 0.01f;
                Join(new(u - halfU, v - halfV, u + halfU, v + halfV));
            }
        }
        return all;

        void Join(SKRect rectangle)
        {
            using var builder = new SKPathBuilder();
            builder.AddRect(rectangle);
            using var piece = builder.Detach();
            var old = all;
            all = old.Op(piece, SKPathOp.Union);
            old.Dispose();
        }
    }

    private void Markings(SKCanvas canvas, (int U, int V) tile)
    {
        var joined = Sides.Where(s => Joins(tile, s)).ToList();
        if (joined.Count != 2 || joined[0].U != -joined[1].U) return;
        var crossing = Sides.FirstOrDefault(s => Joins(tile, s) && Sides.Count(x => Joins((tile.U + s.U, tile.V + s.V), x)) > 2);
        canvas.Save();
        canvas.Translate(tile.U + 0.5f, tile.V + 0.5f);
        if (joined[0].U == 0) canvas.RotateDegrees(90);
        using var paint = new SKPaint { Color = Tint.Of(0xFFFDF4, 0.94f), IsAntialias = true };
        if (crossing == default)
        {
            foreach (var start in new[] { -0.38f, 0.12f }) canvas.DrawRect(start, -Line / 2, 0.26f, Line, paint);
        }
        else
        {
            if (crossing.U + crossing.V < 0) canvas.RotateDegrees(180);
            for (var i = 0; i < 5; i++) canvas.DrawRect(0.14f, -0.275f + i * 0.122f, 0.25f, 0.062f, paint);
        }
        canvas.Restore();
    }

    private static void Slabs(SKCanvas canvas, SKPath ground)
    {
        canvas.Save();
        canvas.ClipPath(ground, antialias: true);
        using var joint = new SKPaint { Color = Tint.Of(0xD3C7B4), IsAntialias = true, StrokeWidth = 0.010f };
        var bounds = ground.Bounds;
        for (var x = bounds.Left; x < bounds.Right; x += 0.17f) canvas.DrawLine(x, bounds.Top, x, bounds.Bottom, joint);
        for (var y = bounds.Top; y < bounds.Bottom; y += 0.17f) canvas.DrawLine(bounds.Left, y, bounds.Right, y, joint);
        canvas.Restore();
    }

    private static void Fill(SKCanvas canvas, SKPath path, SKColor colour, SKPathEffect effect)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true, PathEffect = effect };
        canvas.DrawPath(path, paint);
    }

    private static void Stroke(SKCanvas canvas, SKPath path, SKColor colour, float width, SKPathEffect effect)
    {
        using var paint = new SKPaint
        {
            Color = colour,
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            PathEffect = effect
        };
        canvas.DrawPath(path, paint);
    }
}
