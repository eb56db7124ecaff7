using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Section of the figure that the picture shows: its middle and height in figure units, its size in pixels, and the samples along each side
/// of a pixel at edges.
/// </summary>
public sealed record Shot(Vector2 Middle, float Height, int PixelWidth, int PixelHeight, int Samples = 3);

/// <summary>
/// Renders figures by sphere tracing: each ray advances by the distance to the nearest part until it reaches a surface, which is then lit.
/// It starts with one ray for each pixel, and uses more for pixels that differ from their neighbours.
/// </summary>
public sealed class PortraitRenderer
{
    /// <summary>Part of the fingerprint of portraits. Increase it with every change that should redraw all of them.</summary>
    public const int Version = 1;

    private const float Eye = 17, Near = 14.8f, Far = 19.5f, Touch = 0.0012f;
    private const int Block = 16;   // in pixels: side of a square that shares a list of parts
    private const float Vividness = 1.16f, Edge = 0.035f;

    private readonly Part[] _parts;
    private readonly Shot _shot;
    private readonly int _width, _height;

    private PortraitRenderer(Figure figure, Shot shot)
    {
        _parts = [.. figure.Parts];
        _shot = shot;
        _width = shot.PixelWidth;
        _height = shot.PixelHeight;
    }

    public static SKBitmap Render(Figure figure, Shot shot) => new PortraitRenderer(figure, shot).Picture();

    /// <summary>Renders the picture. Colours are stored as red, green, blue and coverage.</summary>
    private SKBitmap Picture()
    {
        var rough = new Vector4[_width * _height];
        EachPixel((x, y, parts) => rough[y * _width + x] = Look(x, y, parts, 1));
        var fine = (Vector4[])rough.Clone();
        if (_shot.Samples > 1) EachPixel((x, y, parts) =>
        {
            if (HasEdge(rough, x, y)) fine[y * _width + x] = Look(x, y, parts, _shot.Samples);
        });

        var pixels = new byte[_width * _height * 4];
        for (var i = 0; i < fine.Length; i++)
        {
            if (fine[i].W == 0) continue;
            var colour = Colour.Saturate(new Vector3(fine[i].X, fine[i].Y, fine[i].Z) / fine[i].W, Vividness);
            pixels[i * 4] = Colour.ToSrgbByte(colour.X);
            pixels[i * 4 + 1] = Colour.ToSrgbByte(colour.Y);
            pixels[i * 4 + 2] = Colour.ToSrgbByte(colour.Z);
            pixels[i * 4 + 3] = (byte)(fine[i].W * 255);
        }
        return Pixels.ToBitmap(pixels, _width, _height);
    }

    private void EachPixel(Action<int, int, Part[]> look)
    {
        int across = (_width + Block - 1) / Block, down = (_height + Block - 1) / Block;
        Parallel.For(0, across * down, block =>
        {
            int left = block % across * Block, top = block / across * Block;
            var parts = Visible(left, top);
            if (parts.Length == 0) return;
            for (var y = top; y < Math.Min(_height, top + Block); y++)
                for (var x = left; x < Math.Min(_width, left + Block); x++) look(x, y, parts);
        });
    }

    private bool HasEdge(Vector4[] rough, int x, int y)
    {
        var here = rough[y * _width + x];
        return Differs(x - 1, y) || Differs(x + 1, y) || Differs(x, y - 1) || Differs(x, y + 1);

        bool Differs(int nx, int ny) => nx >= 0 && ny >= 0 && nx < _width && ny < _height
            && Vector4.Abs(rough[ny * _width + nx] - here) is var d && MathF.Max(MathF.Max(d.X, d.Y), MathF.Max(d.Z, d.W)) > Edge;
    }

    /// <summary>Returns the average colour of n × n samples. Samples on the same part share the computation of sun and sky.</summary>
    private Vector4 Look(int x, int y, Part[] parts, int n)
    {
        var sum = Vector4.Zero;
        var (last, open) = ((Part?)null, default(Openness));
        for (var s = 0; s < n * n; s++)
        {
            var ray = Ray(x + (s % n + 0.5f) / n, y + (s / n + 0.5f) / n);
            if (Trace(ray, parts, out var place) is not { } part) continue;
            var normal = Normal(place, part);
            if (part != last) (last, open) = (part, PortraitLight.At(place, normal, _parts));
            sum += new Vector4(Colour.Shoulder(PortraitLight.On(place, ray, part, normal, open)), 1);
        }
        return sum / (n * n);
    }

    private Vector3 Origin => new(_shot.Middle, Eye);

    private Vector3 Ray(float x, float y)
    {
        var unit = _shot.Height / _height;
        return Vector3.Normalize(new((x - _width / 2f) * unit, (_height / 2f - y) * unit, -Eye));
    }

    private Part[] Visible(int left, int top)
    {
        var ray = Ray(left + Block / 2f, top + Block / 2f);
        var spread = Block * 1.1f * _shot.Height / _height;
        return [.. _parts.Where(p => Vector3.Cross(p.Centre - Origin, ray).Length() < p.Shape.Radius + spread)];
    }

    /// <summary>
    /// Finds the part that a ray hits. Rays close to a thin edge may run out of steps; they count as hits, because the edge would have
    /// holes otherwise.
    /// </summary>
    private Part? Trace(Vector3 ray, Part[] parts, out Vector3 place)
    {
        place = default;
        var (t, nearest) = (Near, (Part?)null);
        for (var step = 0; step < 140 && t < Far; step++)
        {
            place = Origin + ray * t;
            (var distance, nearest) = Nearest(place, parts);
            if (distance < Touch) return nearest;
            t += distance * 0.9f;
        }
        return t < Far ? nearest : null;
    }

    public static (float Distance, Part? Part) Nearest(Vector3 place, Part[] parts)
    {
        var (best, nearest) = (1.5f, (Part?)null);
        foreach (var part in parts)
        {
            if (part.Far(place) >= best) continue;
            var distance = part.Shape.At(part.Pose.Inside(place));
            if (distance < best) (best, nearest) = (distance, part);
        }
        return (best, nearest);
    }

    private static Vector3 Normal(Vector3 place, Part part)
    {
        const float e = 0.004f;
        var p = part.Pose.Inside(place);
        Vector3 a = new(e, -e, -e), b = new(-e, -e, e), c = new(-e, e, -e), d = new(e, e, e);
        var slope = a * part.Shape.At(p + a) + b * part.Shape.At(p + b) + c * part.Shape.At(p + c) + d * part.Shape.At(p + d);
        return Vector3.Normalize(Vector3.Transform(slope, part.Pose.Turn));
    }
}
