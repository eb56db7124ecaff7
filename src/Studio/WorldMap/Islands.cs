/*
 * Describes the world map's islands as data: colours, overlapping blobs of land, peaks and a seed
 * for the noise. Island computes heights and shores from these, and Island.Settled calls Settle
 * once the relief exists, to add buildings and plants. Positions in Settle are tiles from the
 * island's middle, before the mesh is enlarged by Island.Zoom. A change to Land or Seed moves the
 * shore, so the versions of MapShore and Sea must then be increased.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>The five islands of the world map. Place is the pixel of the island's middle on a map of 1920×1080.</summary>
public static class Islands
{
    /// <summary>
    /// Grow on the home island uses its number directly as an index here, so the number has to stay
    /// below the length of this array.
    /// </summary>
    private static readonly uint[] Leaves = [0x5CA832, 0x7DB538, 0x43993F, 0x6DB03A];

    public static readonly Island Home = new("islandA", new(940, 560), new(0xFFE9B4, 0x8FC63A, 0xB0DA50, 0xB98A52, 0xA8A08E, 0xC8C4B4),
        [new(0, 0, 1.55f), new(-1.1f, 0.5f, 1.0f), new(0.9f, -0.9f, 0.95f), new(0.5f, 1.2f, 0.7f)],
            [new(-1.05f, -0.55f, 0.95f, 0.75f), new(-0.45f, -1.05f, 0.7f, 0.5f)], 3)
    {
        Towns = [new(0.25f, 0.15f, 1.0f), new(1.0f, -0.8f, 0.5f), new(-0.9f, 0.75f, 0.45f)],
        Streets = true,
        Settle = s =>
        {
            // The streets run along multiples of 0.44, so ±0.22 is the middle of a block and 0.66
            // that of the next. A different grid in Island would run through these houses.
            s.Build(TallHouses.Tower(new(0xE6DCCC, 0xFFFFFF, 0xFF9A5C)), -0.22f, -0.22f, 0.20f, 2);
            s.Build(PaperclipTower.Office(new(0xC7CCD6, 0xFFFFFF, 0xFFB52E)), 0.22f, -0.22f, 0.20f, 2);
            s.Build(Attractions.BigWheel(), 1.00f, -0.82f, 0.22f, 2.5f);
            s.Build(TwoClockSchool.School(new(0xEFA06A, 0x3FA08C, 0x3E6FB8)), 0.68f, -0.20f, 0.15f, 2.5f);
            s.Build(TallHouses.Apartments(new(0xFFE7C2, 0xFFFFFF, 0xF2775A)), -0.22f, 0.22f, 0.19f, 2);
            s.Build(Shops.Bakery(new(0xFFE6B8, 0xB5573C, 0xE4573D)), 0.22f, 0.22f, 0.20f, 2);
            s.Build(Services.Opera(0x2FA08C), 0.68f, 0.24f, 0.14f, 3);
            s.Build(Landmarks.Lighthouse(), 1.42f, 0.62f, 0.22f, 2);
            Scheme[] colours = [Homes.Sunny, Homes.Coral, Homes.Mint, Homes.Sky];
            (float U, float V)[] cottages = [(0.12f, 0.56f), (0.34f, 0.56f), (0.12f, 0.78f), (0.34f, 0.78f), (0.56f, 0.62f), (0.78f, 0.62f),
                (-0.10f, 0.62f), (-0.32f, 0.62f), (0.56f, 0.84f), (-0.85f, 0.60f), (-0.62f, 0.82f), (-1.05f, 0.84f), (-0.62f, 0.56f),
                (0.62f, -0.62f), (1.10f, 0.10f)];
            // The colours repeat after four cottages, so the fifth is Sunny again.
            for (var i = 0; i < cottages.Length; i++) s.Build(Homes.Cottage(colours[i % 4]), cottages[i].U, cottages[i].V, 0.19f);
            s.Clear(1.16f, -1.36f, 0.30f);   // where the game puts the airfield
            s.Clear(-1.36f, 0.20f, 0.20f);   // and the helipad
            s.Grow(i => Scenery.Plant(m => m.Tree(0.5f, 0.5f, 0.95f, Leaves[i], i)), 0.17f, 0.66f);
        },
    };

    public static readonly Island Sand = new("islandC", new(1530, 815), new(0xFFF1C6, 0xF6D384, 0xFFE3A0, 0xD9A45C, 0xD89A5C, 0xE8B070),
        [new(0, 0, 1.15f), new(0.9f, -0.7f, 0.75f), new(-0.8f, 0.6f, 0.7f)],
            [new(-0.55f, -0.55f, 0.62f, 0.42f), new(-0.05f, -0.75f, 0.5f, 0.34f)], 17)
    {
        Hills = 0.24f,
        Towns = [new(0.25f, 0.35f, 0.5f), new(0.9f, -0.6f, 0.3f)],
        Settle = s =>
        {
            // The lake shares its middle with the first town, whose radius of 0.5 keeps the hills
            // away from the water.
            s.Lake(0.25f, 0.35f, 0.27f, Paint.Water with { Pattern = null });
            s.Build(Landmarks.Castle(0xE88A3C), 0.88f, -0.62f, 0.13f, 4);
            s.Build("siestaHotel", -0.34f, 0.52f, 0.17f);
            s.Build("greatNoon", 0.74f, 0.02f, 0.12f);
            s.Build("sunglassesShop", -0.72f, 0.40f, 0.16f);
            s.Build("domeHouse", 0.34f, -0.14f, 0.19f);
            s.Build("domeHouse-b", 0.52f, -0.28f, 0.19f);
            s.Build("domeHouse-c", 1.10f, -0.24f, 0.19f);
            // The first twelve palms form a slanting line across the island. The other nine stand
            // around the lake at a distance of 0.36, outside its radius of 0.27; nine steps of 0.7
            // make 6.3, almost exactly a full turn.
            Vector2[] palms =
            [
                .. Enumerable.Range(0, 12).Select(i => new Vector2(-1.05f + 0.17f * i, 0.42f - 0.11f * i + 0.25f * Noise.Hash(i, 8))),
                .. Enumerable.Range(0, 9).Select(i => new Vector2(0.25f + 0.36f * MathF.Cos(i * 0.7f),
                    0.35f + 0.36f * MathF.Sin(i * 0.7f))),
            ];
            // IsFree is asked just before a palm is built, after the buildings have been placed.
            // The integer division i / 12 gives size 0.9 to the line and 1.0 to the palms at the
            // lake.
            for (var i = 0; i < palms.Length; i++)
                if (s.IsFree(palms[i])) s.Build(Scenery.Plant(m => m.Palm(0.5f, 0.5f, 0.9f + 0.1f * (i / 12), i + 20)), palms[i].X,
                    palms[i].Y, 0.22f);
            for (var i = 0; i < 5; i++) s.Build(Scenery.Parasol(i % 2 == 0 ? 0xF0563Au : 0x2FA8C8u), -0.9f + i * 0.20f, 1.0f - i * 0.02f,
                0.20f);
        },
    };

    public static readonly Island Fire = new("islandD", new(1500, 320), new(0xB8A48C, 0x96643E, 0xB07C4E, 0x6A5046, 0x75707C, 0x5A5260),
        [new(0, 0, 1.25f), new(0.9f, 0.5f, 0.7f), new(-0.9f, 0.5f, 0.6f)],
            [new(-0.15f, -0.20f, 1.30f, 1.45f, Crater: true), new(0.95f, 0.35f, 0.5f, 0.34f)], 29)
    {
        Towns = [new(0.55f, 0.85f, 0.4f), new(-0.9f, 0.6f, 0.3f)],
        Settle = s =>
        {
            // Fire can be used within its own initializer because this lambda runs only when the
            // island is settled, after the field has been assigned.
            var crater = Fire!.Peaks[0];
            // The bowl's floor is 0.60 * 1.45 = 0.87, and the land below adds 0.03 + 0.055, so the
            // ground there is at 0.955. The glowing disc at 0.99 lies just above it, and its edge
            // disappears in the rising walls.
            s.Mesh.Lathe(new(crater.Bowl, crater.Floor + 0.12f), [new(0.17f, 0), new(0, 0.004f)],
                new Material(Colour.Linear(0xFFB02E)) { Glow = 0.95f }, 24);
            s.Stream(crater.Bowl + new Vector2(0.12f, 0.10f), 0.045f);
            s.Stream(crater.Bowl + new Vector2(0.02f, 0.15f), 0.030f, 34);
            s.Stream(crater.Bowl + new Vector2(0.16f, 0.00f), 0.026f, 26);
            s.Build("greatKettle", 0.52f, 0.80f, 0.14f);
            s.Clear(-0.90f, 0.70f, 0.42f);   // where the game puts the airfield
            s.Build("teapotHouse", 0.94f, 1.00f, 0.22f);
            s.Build("teapotHouse-b", 1.34f, 0.34f, 0.22f);
            s.Build("teapotHouse-c", 1.20f, 0.06f, 0.22f);
            s.Build("spoonForge", 1.20f, 0.70f, 0.17f);
            // Steps of 2.4 radians spread the rocks around the island without lining them up in
            // rays. They come after the buildings and the airfield, so that IsFree can reject
            // occupied places, and are sunk by 0.01 so that they don't float.
            for (var i = 0; i < 40; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var place = new Vector2(cos, sin) * (0.85f + 0.55f * Noise.Hash(i, 3));
                if (s.IsFree(place)) s.Mesh.Rock(new(place, Fire!.Height(place) - 0.01f), 0.04f + 0.05f * Noise.Hash(i, 4), i, 0x8A8492);
            }
        },
    };

    public static readonly Island Ice = new("islandE", new(395, 300), new(0xC4E0F2, 0xE4F0FC, 0xFFFFFF, 0x7E9CC0, 0x93A5C2, 0xFFFFFF),
        [new(0, 0, 1.25f), new(-0.8f, 0.7f, 0.75f), new(0.95f, -0.5f, 0.75f)],
            [new(-0.45f, -0.35f, 0.85f, 0.95f), new(0.20f, -0.70f, 0.65f, 0.65f), new(-0.95f, 0.25f, 0.5f, 0.45f)], 41)
    {
        Snow = true,
        Towns = [new(0.35f, 0.45f, 0.5f), new(-0.36f, 0.60f, 0.28f)],
        Settle = s =>
        {
            // Lies in the middle of the second town, where the ground has no hills.
            s.Lake(-0.36f, 0.60f, 0.20f, new(Colour.Linear(0x9ADCF4)) { Gloss = 0.8f, Glow = 0.3f });
            s.Build("unfinishedJumper", 0.38f, 0.56f, 0.13f);
            s.Build("scarfHouse", 0.30f, 0.20f, 0.17f);
            (float U, float V)[] cottages = [(0.62f, 0.22f), (0.06f, 0.44f), (0.10f, 0.80f), (0.80f, 0.46f)];
            // The first name has no suffix and the next ones end in -b, -c and -d, because 'a' + i
            // is already 'b' for i = 1.
            for (var i = 0; i < cottages.Length; i++) s.Build(i == 0 ? "knittedCottage" : $"knittedCottage-{(char)('a' + i)}",
                cottages[i].U,
                cottages[i].V, 0.21f);
            foreach (var (u, v) in new[] { (-0.72f, 0.46f), (-0.72f, 0.80f) }) s.Igloo(u, v);
            s.Clear(1.10f, -0.10f, 0.20f);   // where the game puts the helipad
            s.Grow(i => Scenery.Plant(m => m.Pine(0.5f, 0.5f, 0.95f + i * 0.12f, seed: i)), 0.17f, 0.85f);
        },
    };

    /// <summary>
    /// Some blobs are too far apart to merge: the first two have radii of 0.72 + 0.52 = 1.24 but a
    /// distance of 1.43, which leaves water between them before noise is added. Without Towns, the
    /// hills aren't levelled anywhere.
    /// </summary>
    public static readonly Island Tropics = new("islandB", new(385, 815), new(0xFFF1C6, 0x62BE4A, 0x8ED84E, 0xC89A5C, 0x8E9A78, 0x78B84A),
        [new(-0.85f, -0.45f, 0.72f), new(0.55f, -0.75f, 0.52f), new(0.25f, 0.55f, 0.62f), new(-0.95f, 0.95f, 0.42f),
            new(1.35f, 0.35f, 0.40f), new(1.45f, -0.95f, 0.30f)], [new(-0.95f, -0.55f, 0.5f, 0.50f), new(0.25f, 0.45f, 0.35f, 0.30f)], 57)
    {
        Settle = s =>
        {
            s.Build("flagship", 0.36f, 0.86f, 0.14f);
            s.Build("mastFlats", 0.62f, -0.60f, 0.16f);
            s.Build("hullHouse", -0.46f, -0.16f, 0.22f);
            s.Build("hullHouse-b", -0.98f, 0.98f, 0.22f);
            s.Build("coconutBar", 1.40f, 0.42f, 0.22f);
            s.Build("pirateShop", -0.62f, 0.10f, 0.16f);
            s.Grow(i => Scenery.Plant(m => m.Palm(0.5f, 0.5f, 0.95f + i * 0.1f, i)), 0.23f, 1.0f, 0.17f, 0.12f);
        },
    };

    /// <summary>
    /// Must stay below the five islands, because static fields are initialized in the order of the
    /// text and an island declared later would still be null here. They are ordered from the top of
    /// the map to the bottom.
    /// </summary>
    public static readonly Island[] All = [Ice, Fire, Home, Tropics, Sand];
}
