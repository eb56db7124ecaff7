using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>A rainbow over the sea in the north, behind the island. Its position in the world is fixed.</summary>
public sealed class Rainbow : WeatherStateComponentView
{
    private const int Parts = 48;
    private const float InnerRadius = 2060;
    private const float OuterRadius = 2300;
    private const float Alpha = 0.36f;

    private static readonly Vector2 Centre = new(0, -1900);

    // Violet inside, red outside. The ends fade out in the haze above the sea.
    private static readonly Material Bow = new(new Shader("Rainbow", """
        vec4 paint()
        {
            float hue = 0.76 * clamp(1.15 - 1.3 * texel.y, 0.0, 1.0);
            vec3 colour = clamp(abs(mod(6.0 * hue + vec3(0, 4, 2), 6.0) - 3.0) - 1.0, 0.0, 1.0);
            float soft = smoothstep(0.0, 0.3, texel.y) * (1.0 - smoothstep(0.7, 1.0, texel.y)) * smoothstep(0.0, 0.38, texel.x);
            return vec4(mix(colour, vec3(1), 0.2), 0.6) * soft * tint.a;
        }
        """));

    private readonly Vertex[] _corners = new Vertex[Parts * 4];

    public Rainbow(Camera camera)
        : base(camera)
    {
        Material = Bow;
        for (var part = 0; part < Parts; part++)
        {
            var corners = _corners.AsSpan(part * 4, 4);
            (corners[0], corners[1]) = (Find(part, InnerRadius), Find(part, OuterRadius));
            (corners[2], corners[3]) = (Find(part + 1, OuterRadius), Find(part + 1, InnerRadius));
        }
    }

    protected override void Draw(DrawList list)
    {
        var colour = Colour.White.WithAlpha(Alpha * Strength).ToRgba();
        foreach (ref var corner in _corners.AsSpan())
            corner.Colour = colour;
        list.Add(Key, Texture.White, Material, null, _corners);
    }

    private static Vertex Find(int part, float radius)
    {
        var (sin, cos) = MathF.SinCos(part * MathF.PI / Parts);
        return new Vertex(Centre + (radius * new Vector2(cos, sin)), new Vector2(sin, radius == InnerRadius ? 0 : 1), colour: 0);
    }
}
