using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Takes the focus off what lies behind a window: soft, and dark blue, most of all at the edges.</summary>
public sealed class Backdrop : Graphic
{
    private const int Columns = 16, Rows = 9;

    // The scene comes at an eighth of its size: its pixels are blended with their neighbours.
    private static readonly Material Soft = new(new Shader("Soft", """
        vec4 paint()
        {
            vec2 step = 0.7 / vec2(textureSize(picture, 0).xy);
            vec4 seen = vec4(0);
            for (int corner = 0; corner < 4; corner++)
                seen += texture(picture, texel + vec3(step * vec2((corner & 1) * 2 - 1, (corner & 2) - 1), 0));
            return seen / 4 * tint;
        }
        """));

    private static readonly Colour Middle = Colour.Hex(0x123A6A, 0.46f), Edge = Colour.Hex(0x0A1C44, 0.80f);

    public Backdrop() => (CatchesPointer, Material) = (true, Soft);

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        mesh.AddRect(Texture.Behind, area, new Rect(0, 0, 1, 1), Colour);
        var step = area.Size / new Vector2(Columns, Rows);
        for (var row = 0; row < Rows; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var from = area.Min + (step * new Vector2(column, row));
                var (up, right) = (from + (step * Vector2.UnitY), from + (step * Vector2.UnitX));
                mesh.Add(Texture.White, [At(area, from), At(area, up), At(area, from + step), At(area, right)]);
            }
        }
    }

    private static Vertex At(Rect area, Vector2 point)
    {
        var way = (point - area.Centre).Length() / (area.Width * 0.6f);
        return new Vertex(point, Vector2.Zero, Colour.Lerp(Middle, Edge, Math.Min(way, 1)).ToRgba());
    }
}
