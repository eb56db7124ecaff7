using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// The water around islands, as far as anybody can look. It is computed from how deep it is at every place: pale and clear at the
/// shore, with foam that rolls in, and a net of light that wanders over the ground.
/// </summary>
public sealed class Sea : Component
{
    /// <summary>Soft clouds that fit to themselves on all sides, a pattern for whatever drifts.</summary>
    public static readonly Lazy<Texture> Waves = new(() => Resources.Pictures.ReadTexture("ground-waves", isRepeating: true));

    /// <summary>Above the land, which goes on below the water.</summary>
    public const int SortingOrder = 1;

    private const string Water = """
        uniform sampler2DArray _Waves;
        uniform vec4 _Drift;
        uniform vec4 _Tide;
        vec4 paint()
        {
            vec3 shore = texture(picture, texel).rgb;
            vec2 tiles = 1.6 * shore.rg / (1.004 - shore.rg) - 0.4;
            float offshore = tiles.x;
            // Banks of sand fall off gently, however far out they lie.
            float depth = max(tiles.y, min(0.85 * offshore - 0.25, 2.3));
            float edge = 0.012 + 0.5 * fwidth(offshore);
            if (offshore < -0.2)
                return vec4(0);

            // The surface lies flat: what is twice as far down on the screen is as far as to the side.
            vec2 spot = vec2(place.x, 2.0 * place.y) / 800.0;
            vec3 far = texture(_Waves, vec3(spot * 0.31 + _Drift.zw, 0)).rgb;
            // Turned and bent, so that no two places of the pattern look the same.
            vec2 bent = mat2(0.76, 0.53, -0.53, 0.76) * spot + (far.gb - 0.5) * 0.3;
            vec3 near = texture(_Waves, vec3(bent + _Drift.xy, 0)).rgb;

            vec3 water = mix(vec3(0.54, 0.92, 0.87), vec3(0.21, 0.78, 0.86), smoothstep(0.0, 1.1, depth));
            water = mix(water, vec3(0.10, 0.58, 0.81), smoothstep(0.8, 3.6, depth + (far.g - 0.5) * 1.4));
            water = mix(water, vec3(0.07, 0.47, 0.74), smoothstep(4.0, 9.0, depth + (far.b - 0.5) * 5.0));
            // From afar the net is faint.
            float net = 0.10 + 0.30 * smoothstep(0.30, 0.80, far.b + 0.12 * sin(dot(spot, vec2(1.3, 2.1))));
            water = mix(water, vec3(0.77, 0.97, 0.98), near.r * net * (1.0 - 0.6 * smoothstep(0.0008, 0.0024, fwidth(spot.x))));

            float swell = far.g - 0.5;
            float line = offshore + swell * 0.10 + 0.05 * sin(6.2832 * (_Tide.x + far.b));
            float foam = 0.95 * (1.0 - smoothstep(0.05, 0.10, line));
            float roll = fract(offshore * 1.5 + swell * 0.5 + _Tide.y);
            float crest = smoothstep(0.06, 0.0, abs(roll - 0.5) - 0.02) * smoothstep(1.3, 0.3, offshore) * smoothstep(0.4, 0.6, near.g);
            water = mix(water, vec3(1), max(foam, 0.7 * crest));

            float cover = smoothstep(-edge, edge, line) * max(foam, smoothstep(-0.35, 0.55, depth));
            return vec4(water, 1) * cover;
        }
        """;

    private static readonly Shader Shader = new("Sea", Water);

    // In lengths of the pattern a second, so that it never jumps: net of light, clouds in the water.
    private static readonly Vector4 DriftSpeed = new(0.011f, 0.007f, -0.006f, 0.004f);
    private static readonly Vector2 TideSpeed = new(0.13f, 0.11f);

    private readonly Material _material = new(Shader);

    /// <param name="shore">The picture that tells how far the shore is and how deep the water.</param>
    /// <param name="surface">Where there is water, in rectangles, and which part of that picture lies there.</param>
    public void Initialize(string shore, ReadOnlySpan<Vertex> surface)
    {
        _material.Set("_Waves", Waves.Value);
        var renderer = Object.Add(new MeshRenderer
        {
            Texture = Resources.Pictures.ReadTexture(shore, isPrecise: true),
            Material = _material,
            SortingLayer = SortingLayer.Background,
            SortingOrder = SortingOrder,
        });
        renderer.SetMesh(surface);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        var time = Application.Current.Clock.Time;
        _material.Set("_Drift", new Colour(Share(DriftSpeed.X), Share(DriftSpeed.Y), Share(DriftSpeed.Z), Share(DriftSpeed.W)));
        _material.Set("_Tide", new Colour(Share(TideSpeed.X), Share(TideSpeed.Y), 0, 0));

        float Share(float speed) => (float)(time * speed % 1);
    }
}
