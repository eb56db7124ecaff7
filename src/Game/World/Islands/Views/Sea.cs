using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// The water around islands, up to the edge of the view. A shader draws it from a picture with the distance to the shore and the depth:
/// pale and clear at the shore, with foam that rolls in, and a moving net of light on the ground.
/// </summary>
public sealed class Sea : Component
{
    /// <summary>A seamless noise pattern, also used for clouds and fog.</summary>
    public static readonly Lazy<Texture> Waves = new(() => Resources.Pictures.ReadTexture("ground-waves", isRepeating: true, isPrecise: true));

    /// <summary>Above the land, which continues below the water.</summary>
    public const int SortingOrder = 1;

    private const string Water = """
        uniform sampler2DArray _Waves;
        uniform vec4 _Drift;
        uniform vec4 _Tide;
        uniform vec4 _Shallow;
        uniform vec4 _Bright;
        uniform vec4 _Deep;
        // Moves smoothly from 0 to 1 and back.
        float sway(float time)
        {
            float turn = abs(fract(time) - 0.5);
            return turn * turn * (12.0 - 16.0 * turn);
        }
        vec4 paint()
        {
            vec3 shore = textureLod(picture, texel, 0.0).rgb;
            vec2 tiles = 1.6 * shore.rg / (1.004 - shore.rg) - 0.4;
            float fresh = shore.b;
            float offshore = tiles.x;
            // Sandbanks fall off gently, however far from the shore they are.
            float depth = max(tiles.y, min(0.85 * offshore - 0.25, 2.3));

            // The water surface is seen at an angle, so vertical distances on the screen count double.
            vec2 spot = vec2(place.x, 2.0 * place.y) / 400.0;
            vec2 wide = 0.25 * spot + 0.2 * vec2(sway(0.17 * spot.y), sway(0.11 * spot.x));
            vec3 far = textureLod(_Waves, vec3(wide + _Drift.zw, 0), 0.0).rgb;
            // The pattern is rotated and distorted, so that its repetition isn't visible.
            vec2 bent = mat2(0.76, 0.53, -0.53, 0.76) * spot + 0.35 * far.g;
            vec2 near = textureLod(_Waves, vec3(bent + _Drift.xy, 0), 0.0).rg;
            float swell = far.g - 0.5;

            // Far from the shore, there are large areas of blue and turquoise.
            float mass = textureLod(_Waves, vec3(0.075 * spot + 0.08 * far.g + 0.35, 0), 0.0).g + 0.2 * swell;
            vec3 deep = mix(_Deep.rgb, _Bright.rgb, 0.85 * smoothstep(0.40, 0.72, mass));
            vec3 water = mix(_Shallow.rgb, _Bright.rgb, smoothstep(0.0, 1.3, depth));
            water = mix(water, mix(_Deep.rgb, _Bright.rgb, 0.5), smoothstep(0.9, 2.8, depth + 1.6 * swell));
            water = mix(water, deep, smoothstep(1.6, 4.6, depth + 2.0 * swell));

            // Rivers and lakes have a calm greenish blue.
            water = mix(water, mix(vec3(0.32, 0.81, 0.86), vec3(0.13, 0.65, 0.81), smoothstep(0.1, 1.6, depth)), fresh);

            // The lines of light are thicker where it is brighter, and at least one pixel wide.
            float pixel = fwidth(spot.x);
            float light = smoothstep(0.30, 0.66, far.g + 0.4 * (near.g - 0.5)) * smoothstep(-0.1, 0.9, depth);
            float low = 0.72 - 0.26 * light - 0.6 * (near.g - 0.5) - 50.0 * pixel;
            float thread = smoothstep(low, low + 0.16, near.r) * (0.12 + 0.46 * light) * (1.30 - 180.0 * pixel) + 0.06 * near.r;
            // Short glints of the sun where lines of light meet.
            float glint = smoothstep(0.86, 0.94, near.r) * smoothstep(0.75, 0.95, sway(_Tide.x + 4.0 * near.g)) * light;
            // From a distance, there are wider waves instead, which appear and disappear.
            float aloft = clamp(900.0 * pixel - 1.7, 0.0, 1.0);
            float breath = 0.30 + 0.15 * sway(_Tide.x + 3.0 * far.g);
            thread = mix(thread, far.b * breath * smoothstep(0.2, 1.2, depth), aloft);
            float calm = smoothstep(0.8, 2.6, depth);
            water = mix(water, mix(vec3(0.74, 0.96, 0.98), vec3(0.49, 0.81, 0.94), calm), thread * (1.0 - 0.2 * calm));
            water = mix(water, vec3(1), glint * (1.0 - aloft));

            // More than 0 on the open sea, too: smoothstep needs two different edges.
            float edge = max(0.6 * fwidth(offshore), 0.0001);
            float line = offshore + 0.10 * swell + 0.08 * sway(_Tide.x + far.g) + 0.06 * near.g - 0.07;
            float foam = 1.0 - smoothstep(-edge, edge, line - 0.05 - 0.05 * near.r - 0.12 * (near.g - 0.45));
            // Waves roll towards the shore as pointed strokes, which merge before they reach it. Foam trails behind them.
            float behind = fract(2.6 * line + _Tide.y) - 0.5;
            float thick = 0.16 * (near.g - 0.42) + 0.030 - 0.055 * line;
            float crest = 1.0 - smoothstep(-edge, edge, abs(behind) / 2.6 - min(thick, 0.035));
            crest = max(crest, 0.34 * step(0.0, behind) * (1.0 - smoothstep(0.0, 0.34, behind)) * smoothstep(0.35, 0.75, near.g + 0.3 * near.r));
            // No waves break where the ground is almost flat.
            crest *= smoothstep(0.0, 0.01, thick) * smoothstep(0.08, 0.16, line) * smoothstep(0.8, 2.4, edge / pixel);
            // Rivers and lakes have no surf, only a bright edge.
            float white = mix(max(foam, 0.85 * crest), 0.5 - 0.5 * smoothstep(0.0, 2.5 * edge, line), fresh);
            water = mix(water, vec3(1), white);

            float cover = max(white, smoothstep(-0.45, _Tide.w, depth));
            // The sand is wet where the last wave has been.
            vec4 wet = vec4(0.30, 0.22, 0.12, 1) * _Tide.z * (1.0 - 0.8 * fresh) * smoothstep(-edge, edge, line + 0.13 + 0.05 * near.g);
            return mix(wet, vec4(water, 1) * cover, smoothstep(-edge, edge, line));
        }
        """;

    private static readonly Shader Shader = new("Sea", Water);

    // In pattern sizes per second: the net of light (x, y), and the larger pattern that varies it (z, w).
    private static readonly Vector4 DriftSpeed = new(0.011f, 0.007f, -0.006f, 0.004f);
    private static readonly Vector4 TideSpeed = new(0.13f, 0.11f, 0, 0);

    // The colours of shallow water, of deeper water and of the deep sea.
    private static readonly Colour[] Warm = [new(0.44f, 0.91f, 0.87f), new(0.15f, 0.74f, 0.88f), new(0.07f, 0.43f, 0.76f)];
    private static readonly Colour[] Cold = [new(0.74f, 0.93f, 0.95f), new(0.40f, 0.75f, 0.87f), new(0.08f, 0.39f, 0.67f)];

    // How much darker wet sand is.
    private const float Wetness = 0.10f;

    private readonly Material _material = new(Shader);
    private float _wetness;

    /// <summary>The depth up to which the ground is visible, in tiles.</summary>
    public float Clarity { get; init; } = 1.1f;

    /// <param name="shore">The picture that contains the distance to the shore and the depth of the water.</param>
    /// <param name="surface">The rectangles with water, with texture coordinates for that picture.</param>
    /// <param name="isIcy">Whether the shore is icy. Ice doesn't become darker when it is wet.</param>
    public void Initialize(Texture shore, ReadOnlySpan<Vertex> surface, bool isIcy = false)
    {
        _wetness = isIcy ? 0 : Wetness;
        _material.Set("_Waves", Waves.Value);
        var colours = isIcy ? Cold : Warm;
        _material.Set("_Shallow", colours[0]);
        _material.Set("_Bright", colours[1]);
        _material.Set("_Deep", colours[2]);
        var renderer = Object.Add(new MeshRenderer
        {
            Texture = shore,
            Material = _material,
            SortingLayer = SortingLayer.Background,
            SortingOrder = SortingOrder,
        });
        renderer.SetMesh(surface);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        _material.Set("_Drift", Drift.GetOffsets(DriftSpeed));
        _material.Set("_Tide", Drift.GetOffsets(TideSpeed) with { Z = _wetness, W = Clarity });
    }
}
