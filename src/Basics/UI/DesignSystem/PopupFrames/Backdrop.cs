namespace Harborside.Game.UI;

/// <summary>Shows the blurred and darkened scene behind a popup.</summary>
public sealed class Backdrop : Graphic
{
    // The texture has an eighth of the screen's size. Bicubic interpolation makes the enlarged pixels invisible; it needs only four
    // samples, because each of them blends 2 × 2 pixels.
    private static readonly Material Bicubic = new(new Shader("Bicubic", """
        vec4 paint()
        {
            vec2 size = vec2(textureSize(picture, 0).xy);
            vec2 spot = texel.xy * size - 0.5;
            vec2 f = fract(spot);
            vec2 far = f * f * f / 6.0;
            vec2 near = (1.0 + 3.0 * f * (1.0 + f - f * f)) / 6.0;
            vec2 share = far + near;
            vec2 before = (1.0 - f) * (1.0 - f) * (1.0 - f) / 6.0;
            vec2 low = (floor(spot) + 0.5 - before / (1.0 - share)) / size;
            vec2 high = (floor(spot) + 1.5 + far / share) / size;
            vec4 upper = mix(texture(picture, vec3(low, texel.z)), texture(picture, vec3(high.x, low.y, texel.z)), share.x);
            vec4 lower = mix(texture(picture, vec3(low.x, high.y, texel.z)), texture(picture, vec3(high, texel.z)), share.x);
            return mix(upper, lower, share.y) * tint;
        }
        """));

    private static readonly Colour Middle = Colour.Hex(0x123A6A, 0.46f), Edge = Colour.Hex(0x0A1C44, 0.80f);

    public Backdrop() => (CatchesPointer, Material) = (true, Bicubic);

    /// <summary>Whether to use one texture sample in place of four, for slow GPUs.</summary>
    public bool IsCoarse
    {
        get => Material != Bicubic;
        set => Material = value ? Material.Plain : Bicubic;
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        var area = Object.Rect.Rect;
        mesh.AddRect(Texture.BlurredBackdrop, area, new Rect(0, 0, 1, 1), Colour);
        Glow.Paint(mesh, area, area.Centre, area.Width * 0.6f, [Middle, Edge]);
    }
}
