namespace Harborside.Game.World;

/// <summary>Adds blades of grass, ripples of sand and crumbs of earth to the pictures of the land when the camera is close.</summary>
internal static class GroundGrain
{
    /// <summary>With fewer pixels per unit, the details wouldn't be visible, and the normal material is used.</summary>
    public const float MinPixelsPerUnit = 1;

    private const string Land = """
        uniform sampler2DArray _Grain;
        vec4 paint()
        {
            vec4 seen = texture(picture, texel);
            float near = 1.0 - smoothstep(0.6, 1.0, fwidth(place.x));
            if (near > 0.0)
            {
                vec3 grain = textureLod(_Grain, vec3(place / 256.0, 0), 0.0).rgb - 0.5;
                float grass = smoothstep(0.02, 0.12, seen.g - max(seen.r, seen.b));
                float warmth = seen.r - seen.b;
                float sand = smoothstep(0.66, 0.80, seen.r) * smoothstep(0.12, 0.22, warmth);
                float snow = smoothstep(0.70, 0.85, seen.b);
                float tone = mix(mix(0.30 * (1.0 - 0.7 * snow) * grain.b, 0.12 * grain.g, sand), 0.30 * grain.r, grass);
                float lava = smoothstep(0.80, 0.92, seen.r) * smoothstep(0.40, 0.50, warmth);
                seen.rgb *= 1.0 + near * tone * (1.0 - lava);
            }
            return min(seen, vec4(seen.a)) * tint;
        }
        """;

    /// <summary>The material for the pictures of the land.</summary>
    public static readonly Lazy<Material> Material = new(() =>
    {
        var material = new Material(new Shader("Land", Land));
        material.Set("_Grain", Resources.Pictures.ReadTexture("ground-grain", isRepeating: true));
        return material;
    });
}
