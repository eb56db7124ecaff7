using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Light or shade over the whole view, drawn by a shader.</summary>
public class WeatherVeil : WeatherStateComponentView
{
    /// <summary>Patches that the wind moves over the island: shadows of clouds, fog, steam or sand.</summary>
    private static readonly Shader Clouds = new("WeatherClouds", """
        uniform vec4 _Drift;
        uniform vec4 _Cover;
        vec4 paint()
        {
            vec2 spot = vec2(place.x, 2.0 * place.y) * _Cover.z;
            float large = textureLod(picture, vec3(spot + _Drift.xy, 0), 0.0).g;
            float small = textureLod(picture, vec3(2.0 * spot + _Drift.zw + 0.4, 0), 0.0).g;
            float share = clamp((0.65 * large + 0.35 * small - _Cover.x) * _Cover.y, 0.0, 1.0);
            return tint * (share * share * (3.0 - 2.0 * share));
        }
        """);

    /// <summary>The same colour everywhere.</summary>
    private static readonly Shader Even = new("EvenWeather", "vec4 paint() { return tint; }");

    /// <summary>Northern lights, reflected by snow and sea: curtains over the island, green at the bottom and violet above.</summary>
    private static readonly Shader Lights = new("NorthernLights", """
        uniform vec4 _Drift;
        vec4 paint()
        {
            float turn = texture(picture, vec3(place.x / 7000.0 + _Drift.x, _Drift.y, 0)).g - 0.5;
            float height = fract(place.y / 1900.0 + 1.1 * turn);
            float folds = texture(picture, vec3(place.x / 1500.0 + 0.8 * turn + _Drift.z, 0.7, 0)).g;
            float curtain = smoothstep(0.0, 0.10, height) * (1.0 - smoothstep(0.10, 0.85, height)) * (0.45 + 0.55 * smoothstep(0.35, 0.7, folds));
            vec3 colour = mix(vec3(0.10, 0.95, 0.55), vec3(0.45, 0.20, 1.0), smoothstep(0.05, 0.7, height));
            return vec4(colour * curtain * tint.a, 0);
        }
        """);

    /// <summary>Evening light: gold near the sun in the upper left, and violet shade farther away.</summary>
    private static readonly Shader Evening = new("Evening", """
        vec4 paint()
        {
            float sun = 1.0 - smoothstep(0.05, 1.3, length(vec2(texel.x, 0.85 * texel.y)));
            vec3 shade = vec3(0.11, 0.03, 0.26);
            float dark = 0.42 * (1.0 - sun);
            return vec4(vec3(1.0, 0.50, 0.16) * 0.36 * sun + shade * dark, dark + 0.10 * sun) * tint.a;
        }
        """);

    // In units of the world per second. Slower patches move in steps, which would be visible with a faster wind.
    private const float SlowWind = 50;

    private readonly Vertex[] _corners = new Vertex[4];
    private readonly Colour _colour;
    private CloudPatches? _patches;
    private Vector4 _speed;
    private Vector4 _drift;
    private bool _isFast;

    protected WeatherVeil(Camera camera, Shader shader, Colour colour)
        : base(camera)
    {
        Material = new Material(shader);
        _colour = colour;
    }

    /// <param name="colour">Its alpha is that of the densest parts.</param>
    /// <param name="width">The width of the largest patches, in units of the world.</param>
    /// <param name="from">The value of the pattern above which clouds are visible; a lower value covers more.</param>
    /// <param name="to">The value of the pattern from which clouds have their full density.</param>
    /// <param name="wind">In units of the world per second, to the right and upwards.</param>
    public static WeatherVeil CreateClouds(Camera camera, Colour colour, float width, float from, float to, Vector2 wind)
    {
        // The pattern repeats after five patches.
        var scale = 1 / (5 * width);
        var speed = new Vector4(-wind.X, -2 * wind.Y, -2.6f * wind.X, -5.2f * wind.Y) * scale;
        var veil = new WeatherVeil(camera, Clouds, colour)
        {
            _patches = new CloudPatches(from, scale),
            _speed = speed,
            _isFast = wind.Length() > SlowWind,
        };
        veil.Material.Set("_Cover", new Colour(from, 1 / (to - from), scale));
        return veil;
    }

    public static WeatherVeil CreateShade(Camera camera, Colour colour) => new(camera, Even, colour);

    public static WeatherVeil CreateNorthernLights(Camera camera) =>
        new(camera, Lights, Colour.White.WithAlpha(0.6f)) { _speed = new Vector4(0.004f, 0.003f, 0.012f, 0) };

    public static WeatherVeil CreateEvening(Camera camera) => new(camera, Evening, Colour.White);

    protected override void OnLateUpdate()
    {
        _drift = Drift.GetOffsets(_speed, _isFast);
        Material.Set("_Drift", _drift);
    }

    protected override void Draw(DrawList list)
    {
        var view = Camera.GetView();
        var colour = _colour.WithAlpha(_colour.A * Strength).ToRgba();
        if (_patches != null)
        {
            list.Add(Key, Sea.Waves.Value, Material, null, _patches.Find(view, _drift, colour));
            return;
        }
        _corners[0] = new Vertex(view.Min, Vector2.Zero, colour);
        _corners[1] = new Vertex(new Vector2(view.X, view.Top), Vector2.UnitY, colour);
        _corners[2] = new Vertex(view.Max, Vector2.One, colour);
        _corners[3] = new Vertex(new Vector2(view.Right, view.Y), Vector2.UnitX, colour);
        list.Add(Key, Sea.Waves.Value, Material, null, _corners);
    }
}
