using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Ads;

/// <summary>The list of all videos: one for each island, and one of a ship that is late.</summary>
internal static class BuiltInVideos
{
    private static readonly Colour Shade = Colour.Hex(0x0A2940);

    public static IReadOnlyList<BuiltInVideo> All { get; } =
    [
        new(
            "film_tarry", 7, new(-150, -70, 1.26f), new(20, 0, 1.92f),
            [
                .. Sail("littleFerry-se", -362, -92, new(136, -68)), .. Sail("coralSail-nw", 400, -200, new(-110, 55)),
                .. Fly("glidingGull-se", -340, 110, new(440, -180), 1.3f), .. Fly("glidingGull-se", -420, 90, new(450, -190), 1.1f),
                Cloud("a", -396, 300, -330) with { Alpha = (1, 0.4f) }, Cloud("c", 504, 324, 330) with { Alpha = (1, 0.3f) },
            ]),
        new(
            "film_spares", 7, new(-440, -250, 1.44f), new(-560, -290, 2.1f),
            [
                .. Sail("sunSail-sw", -150, -340, new(-120, -60)), .. Sail("map-whale", -800, -390, new(150, -50), 0.6f),
                Cloud("d", -396, 312, 260) with { Alpha = (1, 0.6f) },
            ]),
        new(
            "film_longnoon", 6, new(470, -250, 1.5f), new(590, -285, 1.92f),
            [
                .. Sail("eventually-se", 250, -380, new(190, -60), 0.6f), .. Fly("glidingGull-sw", 760, -150, new(-380, -120), 1.3f),
                Cloud("e", 144, 324, 60),
            ]),
        new(
            "film_kettle", 7, new(480, 190, 1.4f), new(550, 270, 1.75f),
            [.. Steam(18), .. Fly("whistler-se", 300, 330, new(400, -190), 0.45f)]),
        new(
            "film_mitten", 7, new(-600, 250, 2.04f), new(-480, 220, 1.44f),
            [.. Fly("bobble-sw", -330, 330, new(-130, -65), 0.9f), Cloud("b", -516, 336, 160), .. Snow(110)]),
        new(
            "film_prompt", 8, new(-30, -340, 1.8f), new(40, -330, 2.1f),
            [
                new("thePrompt", 20, -390, 0.5f) { Swell = 1.5f }, .. Sail("map-whale", 170, -250, new(60, -30), 0.5f),
                .. Sail("coralSail-se", -300, -335, new(280, -140)), .. Sail("sunSail-nw", 330, -470, new(-120, 60)),
                Cloud("f", -396, 288, 360), Cloud("d", 396, 324, 260) with { Alpha = (1, 0.6f) },
            ]),
    ];

    // A ship with its shadow, and foam behind it.
    private static IEnumerable<VideoLayer> Sail(string picture, float x, float y, Vector2 movement, float scale = 0.9f)
    {
        var back = Vector2.Normalize(movement) * -4;
        for (var puff = 2; puff <= 18; puff++)
        {
            var alpha = 0.3f * (1 - (puff / 19f));
            yield return new VideoLayer("ui-flake", x + (back.X * puff), y + (back.Y * puff), 0.2f + (0.05f * puff))
            {
                Movement = movement,
                IsFlat = true,
                Alpha = (alpha, alpha),
            };
        }
        yield return Shadow(picture, x, y, movement, scale);
        yield return new VideoLayer(picture, x, y, scale) { Movement = movement, Rocking = 2, Swell = 1.5f };
    }

    private static IEnumerable<VideoLayer> Fly(string picture, float x, float y, Vector2 movement, float scale) =>
        [Shadow(picture, x, y, movement, scale), new(picture, x, y, scale) { Movement = movement, Swell = 5 }];

    private static VideoLayer Shadow(string picture, float x, float y, Vector2 movement, float scale) =>
        new($"{picture}-shadow", x, y, scale) { Movement = movement, Colour = Shade, Alpha = (0.4f, 0.4f) };

    private static VideoLayer Cloud(string letter, float x, float y, float movement) =>
        new($"map-cloud-{letter}", x, y, Depth: 1.9f) { Movement = new Vector2(movement, 0) };

    private static IEnumerable<VideoLayer> Steam(int puffs) => Enumerable.Range(0, puffs).Select(puff =>
        new VideoLayer("ui-flake", WorldMapLayout.Crater.X + Scatter(puff, 16), WorldMapLayout.Crater.Y, 1.2f)
        {
            Movement = new Vector2(30 + Scatter(puff, 40), 120),
            Growth = 4.5f,
            Alpha = (0.8f, 0),
            Cycle = 3.5f,
            Phase = (float)puff / puffs,
        });

    private static IEnumerable<VideoLayer> Snow(int flakes) => Enumerable.Range(0, flakes).Select(flake =>
        new VideoLayer("ui-flake", Scatter(flake, 1700), 420, 0.4f + (flake % 5 * 0.12f), Depth: 1.1f)
        {
            Movement = new Vector2(Scatter(flake + 7, 160), -840),
            Cycle = 6 + (flake % 4),
            Phase = (float)flake / flakes,
            Alpha = (0.9f, 0.9f),
        });

    // Spreads the pictures irregularly, but always in the same way.
    private static float Scatter(int index, float width) => ((index * 0.618f % 1) - 0.5f) * width;
}
