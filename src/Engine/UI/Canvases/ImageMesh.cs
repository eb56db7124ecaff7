using System.Numerics;

namespace Harborside.Engine;

/// <summary>Builds the meshes of images that are more than one stretched rectangle.</summary>
internal static class ImageMesh
{
    public static void AddSliced(UIMesh mesh, Sprite sprite, Rect area, Colour colour, float borderScale, bool fillsCentre)
    {
        Span<float> xs = stackalloc float[4], ys = stackalloc float[4], us = stackalloc float[4], vs = stackalloc float[4];
        Slice(sprite, area, borderScale, xs, ys, us, vs);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (column == 1 && row == 1 && !fillsCentre)
                    continue;
                AddCell(mesh, sprite.Texture, colour, xs[column], ys[row], xs[column + 1], ys[row + 1], us[column], vs[row], us[column + 1], vs[row + 1]);
            }
        }
    }

    /// <summary>Adds a sector of the sprite, as on the face of a clock, beginning at twelve.</summary>
    public static void AddSector(UIMesh mesh, Sprite sprite, Rect area, Colour colour, float amount)
    {
        const int Steps = 8;
        var rgba = colour.ToRgba();
        for (var step = 0; step < Steps && step < amount * Steps; step++)
        {
            var from = OnEdge(step / (float)Steps);
            var to = OnEdge(Math.Min((step + 1) / (float)Steps, amount));
            var middle = Corner(new Vector2(0.5f));
            mesh.Add(sprite.Texture, [middle, Corner(from), Corner(to), middle]);
        }

        Vertex Corner(Vector2 share) => new(area.Min + (share * area.Size), sprite.Uv.Min + (share * sprite.Uv.Size), rgba);

        // Each step is an eighth of a turn, which never crosses a corner of the square, so the edges are exact.
        static Vector2 OnEdge(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            return new Vector2(0.5f) + (new Vector2(sin, cos) / (2 * Math.Max(Math.Abs(sin), Math.Abs(cos))));
        }
    }

    // If the borders are wider than the area, they shrink in proportion.
    private static void Slice(Sprite sprite, Rect area, float borderScale, Span<float> xs, Span<float> ys, Span<float> us, Span<float> vs)
    {
        var (border, uv, pixels) = (sprite.Border, sprite.Uv, sprite.Rectangle);
        var scale = 1 / (sprite.PixelsPerUnit * borderScale);
        var (width, height) = (border.Horizontal * scale, border.Vertical * scale);
        var (fitX, fitY) = (width > area.Width ? area.Width / width * scale : scale, height > area.Height ? area.Height / height * scale : scale);
        Set(xs, area.X, area.X + (border.Left * fitX), area.Right - (border.Right * fitX), area.Right);
        Set(ys, area.Y, area.Y + (border.Bottom * fitY), area.Top - (border.Top * fitY), area.Top);
        Set(us, uv.X, uv.X + (border.Left / pixels.Width * uv.Width), uv.Right - (border.Right / pixels.Width * uv.Width), uv.Right);
        Set(vs, uv.Y, uv.Y + (border.Bottom / pixels.Height * uv.Height), uv.Top - (border.Top / pixels.Height * uv.Height), uv.Top);

        static void Set(Span<float> edges, float a, float b, float c, float d) => (edges[0], edges[1], edges[2], edges[3]) = (a, b, c, d);
    }

    private static void AddCell(
        UIMesh mesh, Texture texture, Colour colour, float left, float bottom, float right, float top, float u0, float v0, float u1, float v1)
    {
        if (right > left && top > bottom)
            mesh.AddRect(texture, Rect.Between(new(left, bottom), new(right, top)), Rect.Between(new(u0, v0), new(u1, v1)), colour);
    }
}
