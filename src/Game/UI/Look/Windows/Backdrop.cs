namespace Harborside.Game.UI;

/// <summary>Takes the focus off what lies behind a window: soft, and dark blue, most of all at the edges.</summary>
public sealed class Backdrop : Graphic
{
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
        Glow.Paint(mesh, area, area.Centre, area.Width * 0.6f, [Middle, Edge]);
    }
}
