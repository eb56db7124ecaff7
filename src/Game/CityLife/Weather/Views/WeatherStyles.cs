using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>The layers of each weather state, by its key in the game data.</summary>
public static class WeatherStyles
{
    private static readonly Colour Shade = Colour.Hex(0x123060);
    private static readonly Colour Water = Colour.Hex(0xDDF1FF, alpha: 0.85f);

    private static readonly WeatherParticleStyle Rain = new()
    {
        Count = 220,
        Colours = [Water, Water.WithAlpha(0.6f)],
        Velocity = new Vector2(-0.28f, -1.5f),
        Width = 0.0042f,
        Length = 0.075f,
    };

    private static readonly WeatherParticleStyle Snow = new()
    {
        Count = 150,
        // White flakes are invisible on snow, so some are blue.
        Colours = [Colour.White, Colour.Hex(0xA9C6F2)],
        Velocity = new Vector2(-0.02f, -0.07f),
        Width = 0.018f,
        Sway = 0.02f,
    };

    private static readonly WeatherParticleStyle Embers = new()
    {
        Count = 70,
        Colours = [Colour.Hex(0xFF8A2A), Colour.Hex(0xFFC04A), Colour.Hex(0xFF5A1E)],
        Velocity = new Vector2(0.04f, 0.09f),
        Width = 0.032f,
        Sway = 0.03f,
        Glows = true,
    };

    private static readonly WeatherParticleStyle Sand = new()
    {
        Count = 90,
        Colours = [Colour.Hex(0xFFF8E4, alpha: 0.8f), Colour.Hex(0xB9803C, alpha: 0.55f)],
        Velocity = new Vector2(0.9f, -0.08f),
        Width = 0.004f,
        Length = 0.08f,
    };

    private static readonly Dictionary<string, Func<Camera, WeatherStateComponentView[]>> Layers = new()
    {
        ["sun"] = camera => [Shadows(camera, alpha: 0.24f, from: 0.5f)],
        ["lowSun"] = camera => [WeatherVeil.CreateEvening(camera)],
        ["seaFog"] = camera =>
        [
            WeatherVeil.CreateClouds(
                camera, Colour.Hex(0xF2F8FC, alpha: 0.5f), width: 700, from: 0.38f, to: 0.72f, wind: new Vector2(22, 5)),
        ],
        ["rainbowRain"] = camera =>
        [
            WeatherVeil.CreateShade(camera, Shade.WithAlpha(0.26f)),
            new Rainbow(camera),
            new WeatherParticles(camera, Rain with
            {
                Colours =
                [
                    Colour.Hex(0xFF8FA0, alpha: 0.95f), Colour.Hex(0xFFC46B, alpha: 0.95f), Colour.Hex(0xFFF08A, alpha: 0.95f),
                    Colour.Hex(0x9BEFA0, alpha: 0.95f), Colour.Hex(0x8CCBFF, alpha: 0.95f), Colour.Hex(0xCBA6FF, alpha: 0.95f),
                ],
            }),
        ],
        ["smallShower"] = camera => [Shadows(camera, alpha: 0.3f, from: 0.42f), new WeatherParticles(camera, Rain with { Count = 120 })],
        ["sandyBreeze"] = camera =>
        [
            WeatherVeil.CreateClouds(
                camera, Colour.Hex(0xCF9550, alpha: 0.5f), width: 500, from: 0.36f, to: 0.75f, wind: new Vector2(190, -12)),
            new WeatherParticles(camera, Sand),
        ],
        ["steam"] = camera => [Steam(camera, alpha: 0.6f)],
        ["warmDrizzle"] = camera =>
        [
            Steam(camera, alpha: 0.3f),
            new WeatherParticles(camera, Rain with
            {
                Count = 110,
                Colours = [Colour.Hex(0xFFF1DC, alpha: 0.75f)],
                Velocity = new Vector2(-0.08f, -0.8f),
                Length = 0.04f,
            }),
        ],
        ["embers"] = camera => [Shadows(camera, alpha: 0.26f, from: 0.36f), new WeatherParticles(camera, Embers)],
        ["fireNight"] = camera =>
        [
            WeatherVeil.CreateShade(camera, Colour.Hex(0x0C0C3C, alpha: 0.36f)),
            new WeatherParticles(camera, Embers with { Count = 40 }),
        ],
        ["slowFlakes"] = camera => [Shadows(camera, alpha: 0.14f, from: 0.5f), new WeatherParticles(camera, Snow)],
        ["northernLights"] = camera =>
        [
            WeatherVeil.CreateShade(camera, Colour.Hex(0x081C66, alpha: 0.42f)),
            WeatherVeil.CreateNorthernLights(camera),
        ],
    };

    public static IEnumerable<string> Keys => Layers.Keys;

    /// <summary>Whether lamps shine in this weather.</summary>
    public static bool IsDark(string key) => key is "lowSun" or "fireNight" or "northernLights";

    public static WeatherStateComponentView[] Create(string key, Camera camera) => Layers.TryGetValue(key, out var create) ? create(camera) : [];

    private static WeatherVeil Shadows(Camera camera, float alpha, float from) =>
        WeatherVeil.CreateClouds(camera, Shade.WithAlpha(alpha), width: 900, from, to: from + 0.1f, wind: new Vector2(34, -9));

    private static WeatherVeil Steam(Camera camera, float alpha) =>
        WeatherVeil.CreateClouds(camera, Colour.Hex(0xFFFAF4, alpha), width: 380, from: 0.45f, to: 0.8f, wind: new Vector2(8, 26));
}
