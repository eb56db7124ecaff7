/*
 * Builds a shop inside the stern of a ship, in two colour sets. The hull is not a box: Half gives
 * its half width at each height, and the side planks, the rails and the stern wall all call it,
 * which is what makes their edges meet. Flat walls are then laid over the curved hull to position
 * doors and windows. Deck, mast, flag and barrels follow, and Coin, Bag and Cannon supply the
 * decorations.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public sealed class PirateShop : ICatalogue
{
    /// <summary>
    /// Middle is the centre line of the ship, Stern the depth of its flat rear wall, and Deck and
    /// Top are heights. Half also uses Top to scale its table.
    /// </summary>
    private const float Middle = 0.94f, Stern = 1.26f, Deck = 1.16f, Top = 1.30f;

    public IEnumerable<IStudioWork> Works => GridObject.Building("pirateShop", 2,
        () => Shop(0xA8683A, 0x2499B0, 0xE8402F),
        () => Shop(0x7E5A7A, 0xF5A92E, 0x2FA890));

    /// <summary>A shop on 2×2 tiles in the stern of a galleon. Its cannon shoots receipts.</summary>
    private static Mesh Shop(uint wood, uint awning, uint ports)
    {
        var plot = new Plot(2, 2);
        var mesh = plot.Mesh;
        var planks = Paint.Siding(wood);
        var gold = Paint.Gold;
        mesh.Dune(0.95f, 0.78f, 0.98f, 0.05f, 3, 0xFFEBB8);
        foreach (var side in new[] { -1, 1 })
        {
            // t runs from the stern 1.06 towards the bow and up runs from the ground to Top. The
            // factor narrows the hull to 86% at the far end and is 1 at the stern, where the
            // planks join the stern wall.
            mesh.Sheet((t, up) => new(Middle + side * Half(up * Top) * (1 - 0.14f * t * t), Stern - t * 1.06f, up * Top), planks, 10, 16,
                new(1.06f, Top));
            // The rails repeat the curve of the planks with 0.012 added, so they lie on the
            // outside. Only the one at Top passes the test for white.
            foreach (var z in new[] { 0.56f, 0.99f, Top })
                mesh.Tube(t => new(Middle + side * (Half(z) + 0.012f) * (1 - 0.14f * t * t), Stern - t * 1.06f, z), 0.028f,
                    z > 1 ? Paint.White : gold, 12, 6);
            mesh.Tube(t => new(Middle + side * Half(t * Top), Stern + 0.01f, t * Top), 0.034f, gold, 16, 8);
        }
        mesh.Sheet((x, up) => new(Middle + (x * 2 - 1) * Half(up * Top), Stern, up * Top), Paint.Planks(wood), 4, 16, new(1.3f, Top));
        mesh.Box(new(Middle - 0.60f, 0.22f, Deck), new(1.20f, 0, 0), new(0, 1.02f, 0), new(0, 0, 0.02f), Paint.Wood);

        // This wall is only a frame of reference for the details. Its width of 1.4 is twice the
        // largest half width, so x = 0.7 is the centre line. Its base is at 0, since this plot has
        // no paving to stand on.
        var back = new Wall(mesh, new(Middle - 0.7f, Stern, 0), Vector3.UnitX, Vector3.UnitY, 1.4f, Top);
        back.ArchedDoor(0.57f, Paint.Planks(awning), 0.26f, 0.42f, gold);
        foreach (var x in new[] { 0.24f, 0.92f }) back.ShopWindow(x, 0.24f, 0.26f, gold);
        back.Awning(0.14f, 0.60f, 1.12f, Paint.Stripes(awning, 0xFFF8EC), 0.20f);
        back.Panel(0.04f, 0.62f, 1.32f, 0.055f, 0.09f, gold);
        for (var i = 0; i < 5; i++) back.Arched(0.115f + i * 0.25f, 0.73f, 0.17f, 0.27f, gold);
        back.Panel(0.06f, 1.06f, 1.28f, 0.035f, 0.05f, gold);
        // The arch is 17 points from right to left, closed by two corners far below. Scaled by
        // 0.20, those corners end 0.18 under the origin, so the plate's lower part is sunk behind
        // the stern wall. The tube after it follows the same half circle.
        Vector2[] crown = [.. Enumerable.Range(0, 17).Select(i =>
            new Vector2(MathF.Cos(i * MathF.PI / 16), 0.02f + MathF.Sin(i * MathF.PI / 16))), new(-1, -0.9f), new(1, -0.9f)];
        mesh.Plate(new(Middle, Stern - 0.03f, Top - 0.06f), new(0.60f, 0, 0), new(0, 0, 0.20f), new(0, 0.06f, 0), crown, planks, gold);
        mesh.Tube(t => new(Middle - 0.60f * MathF.Cos(t * MathF.PI), Stern + 0.03f, Top - 0.06f + 0.20f * MathF.Sin(t * MathF.PI)), 0.028f,
            gold, 24, 8);
        mesh.Put(Coin(), new(Middle, Stern + 0.04f, Top + 0.005f));
        foreach (var u in new[] { -0.52f, 0, 0.52f })
        {
            // The arch rises about 0.14 above Top in the middle, so the middle lantern starts
            // higher than the outer two.
            var foot = new Vector3(Middle + u, Stern - 0.02f, Top + (u == 0 ? 0.13f : 0.02f));
            mesh.Lathe(foot, [new(0.020f, 0), new(0.020f, 0.06f), new(0.05f, 0.07f)], gold, 12);
            mesh.Lathe(foot + new Vector3(0, 0, 0.07f), [new(0.045f, 0), new(0.062f, 0.10f)], Paint.Lamp(0xFFE08A), 12);
            mesh.Lathe(foot + new Vector3(0, 0, 0.17f), [new(0.072f, 0), new(0.03f, 0.04f), new(0, 0.07f)], gold, 12);
            mesh.Glow(foot + new Vector3(0, 0, 0.12f));
        }

        // A flat plane at 0.675 beside a curved hull, whose half width goes from at most 0.70 at
        // the stern to 0.60 at the far end. The details need enough depth to bridge that
        // difference.
        var flank = new Wall(mesh, new(Middle + 0.675f, Stern, 0), -Vector3.UnitY, Vector3.UnitX, 1.06f, Top);
        foreach (var x in new[] { 0.12f, 0.44f, 0.74f })
        {
            flank.Window(x, 0.68f, 0.17f, 0.17f, Paint.Lacquer(ports), cross: false);
            flank.Panel(x - 0.02f, 0.89f, 0.21f, 0.025f, 0.17f, Paint.Lacquer(ports));
        }
        flank.Porthole(0.28f, 0.34f, 0.07f, gold);
        flank.Porthole(0.62f, 0.34f, 0.07f, gold);

        mesh.Lathe(new(Middle, 0.62f, Deck), [new(0.055f, 0), new(0.036f, 1.16f), new(0.06f, 1.17f), new(0, 1.21f)], Paint.Trunk, 14);
        mesh.Beam(new(Middle - 0.46f, 0.62f, Deck + 0.55f), new(Middle + 0.46f, 0.62f, Deck + 0.55f), 0.045f, Paint.Trunk);
        // 12.6 is close to four times pi, so the furled sail gets four bulges. It sags and
        // thickens at the same places.
        mesh.Tube(t => new(Middle - 0.42f + t * 0.84f, 0.66f, Deck + 0.50f - 0.035f * MathF.Abs(MathF.Sin(t * 12.6f))),
            t => 0.055f + 0.012f * MathF.Abs(MathF.Sin(t * 12.6f)), Paint.White, 40, 10);
        // Multiplying the wave by x keeps the flag still at the mast and lets it swing more
        // towards its free end.
        mesh.Sheet((x, y) => new(Middle + 0.03f + x * 0.56f, 0.62f + 0.045f * MathF.Sin(x * 6) * x, Deck + 0.74f + y * 0.40f - 0.04f * x),
            Paint.Picture(Bag()), 16, 4);

        mesh.Barrel(new(0.20f, 1.54f, 0), Vector3.UnitZ, 0.105f, 0.23f);
        mesh.Barrel(new(0.50f, 1.66f, 0), Vector3.UnitZ, 0.095f, 0.20f, isOpen: true);
        // Steps of 1.05 radians are about a sixth of a turn, so six balls close the ring at the
        // height of the barrel's rim. The u suffix makes both colours uint, since an int chosen at
        // run time does not convert implicitly.
        for (var i = 0; i < 6; i++) mesh.Ellipsoid(new(0.50f + 0.045f * MathF.Cos(i * 1.05f), 1.66f + 0.045f * MathF.Sin(i * 1.05f),
            0.20f), new(0.035f), Paint.Lacquer(i % 2 == 0 ? 0xFF8A2Eu : 0xE8402Fu), 8);
        plot.Box(0.70f, Stern, 0.48f, 0.42f, 0.03f, Paint.Wood, 0);
        Cannon(mesh, new(1.46f, 1.56f, 0));
        return mesh.AboveGround();
    }

    private static float Half(float z)
    {
        // Half widths at seven equally spaced heights from 0 to Top, with linear values in
        // between. At z = 0.65 the place is 3, which gives 0.70. Heights outside the range are
        // clamped, and the limit of 0.999 keeps place below 6, so that the index + 1 stays inside
        // the table.
        ReadOnlySpan<float> widths = [0.54f, 0.64f, 0.69f, 0.70f, 0.67f, 0.61f, 0.58f];
        var place = Math.Clamp(z / Top, 0, 0.999f) * (widths.Length - 1);
        return float.Lerp(widths[(int)place], widths[(int)place + 1], place - (int)place);
    }

    private static Mesh Coin()
    {
        var mesh = new Mesh();
        // The profile is turned about the v axis, so the coin stands upright. Its rim reaches 0.03
        // and its face only 0.02, which leaves a raised edge.
        mesh.Turn(Vector3.Zero, Vector3.UnitY, [new(0.085f, 0), new(0.085f, 0.03f), new(0.065f, 0.03f), new(0.065f, 0.02f), new(0, 0.02f)],
            Paint.Gold, 24, sharp: true);
        mesh.Ellipsoid(new(0, 0.03f, 0), new(0.030f, 0.014f, 0.030f), Paint.Lacquer(0xE8402F), 10);
        return mesh;
    }

    private static void Cannon(Mesh mesh, Vector3 place)
    {
        var iron = Paint.Metal(0x5A6478) with { Gloss = 0.6f };
        var aim = Vector3.Normalize(new(0.30f, 0.80f, 0.34f));
        var breech = place + new Vector3(0, 0, 0.17f);
        // The last two profile points turn back inside the barrel, from 0.38 to 0.30, and form the
        // bore.
        mesh.Turn(breech, aim, [new(0, -0.07f), new(0.035f, -0.05f), new(0.09f, -0.02f), new(0.10f, 0.03f), new(0.080f, 0.20f),
            new(0.070f, 0.32f), new(0.09f, 0.34f), new(0.09f, 0.38f), new(0.055f, 0.38f), new(0.05f, 0.30f)], iron, 24);
        foreach (var side in new[] { -0.12f, 0.12f })
            mesh.Wheel(place + new Vector3(side + 0.03f, 0.06f, 0.11f), new(0, 0.095f, 0), new(0, 0, 0.095f), 0.020f,
                Paint.Lacquer(0xE23B2E));
        mesh.Box(place + new Vector3(-0.07f, -0.14f, 0.04f), new(0.17f, 0, 0), new(0.03f, 0.28f, 0.07f), new(0, 0, 0.05f), Paint.Wood);
        // The barrel ends at 0.38, so the paper starts slightly inside the bore and seems to come
        // out of it.
        var muzzle = breech + aim * 0.36f;
        // Dark lines cover the middle 60% of the width, 13 per unit of uv.Y, each taking 34% of
        // its row. The margins stay blank.
        var print = Paint.Lamp(0xFFFFFF) with
        {
            Glow = 0.3f,
            Pattern = (uv, c) => uv.X is > 0.2f and < 0.8f && uv.Y * 13 % 1 < 0.34f ? c
            * 0.45f : c
        };
        var way = Shaping.Bow(muzzle, muzzle + aim * 0.20f, muzzle + new Vector3(0.10f, 0.16f, -0.10f),
            new(muzzle.X + 0.22f, muzzle.Y + 0.08f, 0.015f));
        mesh.Sheet((x, t) => way(t) + new Vector3(0.075f, -0.035f, 0) * (x * 2 - 1), print, 2, 24);
    }

    private static SKBitmap Bag() => Signs.Draw(1.4f, 0x2E3048, (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        var middle = width / 2;
        canvas.DrawRoundRect(SKRect.Create(middle - 27, 32, 54, 52), 7, 7, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 6;
        canvas.DrawArc(SKRect.Create(middle - 14, 13, 28, 36), 180, 180, false, paint);
        // The face uses the background colour, so it looks cut out of the white bag. The mouth is
        // still drawn as a stroke; the eyes need the switch back to fill.
        paint.Color = Tint.Of(0x2E3048);
        canvas.DrawArc(SKRect.Create(middle - 15, 44, 30, 27), 20, 140, false, paint);
        paint.Style = SKPaintStyle.Fill;
        foreach (var side in new[] { -1, 1 }) canvas.DrawCircle(middle + side * 11, 48, 5, paint);
    });
}
