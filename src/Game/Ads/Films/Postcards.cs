using System.Numerics;

namespace Harborside.Game.Ads;

/// <summary>The films: greetings from each island, and one from a ship that is late.</summary>
internal static class Postcards
{
    public static IReadOnlyList<Film> All { get; } =
    [
        new(
            "film_tarry", 7, new(-150, -70, 1.26f), new(20, 0, 1.92f),
            Boat("littleFerry-se", -330, -120) with { Way = new(150, -75) },
            Boat("coralSail-nw", 330, -170) with { Way = new(-90, 45) },
            Cloud("a", -396, 300, -330) with { Alpha = (1, 0.4f) },
            Cloud("c", 504, 324, 330) with { Alpha = (1, 0.3f) }),
        new(
            "film_spares", 7, new(-440, -250, 1.44f), new(-560, -290, 2.1f),
            Boat("sunSail-sw", -370, -400) with { Way = new(-60, -30) },
            new("map-whale", -330, -330, 0.5f) { Growth = 1.8f, Way = new(-60, 10), Swell = 4 },
            Cloud("d", -396, 312, 260) with { Alpha = (1, 0.6f) }),
        new(
            "film_longnoon", 6, new(470, -250, 1.5f), new(590, -285, 1.92f),
            Boat("eventually-se", 210, -330) with { Way = new(190, -95) },
            Cloud("e", 144, 324, 60)),
        new(
            "film_kettle", 6, new(480, 170, 1.5f), new(560, 270, 2.04f),
            Steam(540, 380, -20), Steam(552, 392, 25), Steam(546, 402, 5),
            new("map-plane", 330, 110, 0.9f) { Way = new(330, 200) }),
        new(
            "film_mitten", 7, new(-600, 250, 2.04f), new(-480, 220, 1.44f),
            new("bobble-sw", -330, 330, 0.9f) { Way = new(-130, -65), Swell = 7, Rocking = 2 },
            Cloud("b", -516, 336, 160)),
        new(
            "film_prompt", 8, new(-30, -340, 1.8f), new(40, -330, 2.1f),
            new("map-whale", 170, -250, 0.6f) { Way = new(-20, 5), Swell = 4 },
            new("thePrompt", -170, -420, 0.5f) { Way = new(170, 40), Rocking = 2, Swell = 3 },
            Cloud("f", -396, 288, 360), Cloud("d", 396, 324, 260) with { Alpha = (1, 0.6f) }),
    ];

    private static FilmLayer Boat(string picture, float x, float y) => new(picture, x, y, 0.9f) { Rocking = 2.5f, Swell = 2 };

    private static FilmLayer Cloud(string letter, float x, float y, float way) =>
        new($"map-cloud-{letter}", x, y, Depth: 1.9f) { Way = new Vector2(way, 0) };

    private static FilmLayer Steam(float x, float y, float way) =>
        new("map-cloud-f", x, y, 0.15f) { Way = new Vector2(way, 90), Growth = 4, Alpha = (0.9f, 0) };
}
