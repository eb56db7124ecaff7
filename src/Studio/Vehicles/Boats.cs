/*
 * Builds each boat as one mesh: the hull comes first, and masts, sails or cabins are then added to
 * it in the same coordinates, with x forwards and z upwards. What stands on a hull has its height
 * written as a plain number, so a change to the hull's size means moving those parts too. No boat
 * has moving parts, so the builders ignore the argument they get.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Small boats for rivers and canals. They face u; their middle is the origin.</summary>
public sealed class Boats : ICatalogue
{
    private static readonly Material Boards = Paint.Planks(0xD8A262), Pane = Paint.Glass with { Pattern = null };

    public IEnumerable<IStudioWork> Works =>
    [
        .. MovingObject.Vehicle("coralSail", 1, _ => Sailboat(0xFF6A4A, 0xE2504A)),
        .. MovingObject.Vehicle("sunSail", 1, _ => Sailboat(0xFFC93C, 0x2499B0)),
        .. MovingObject.Vehicle("littleFerry", 1, _ => Ferry()),
    ];

    private static Mesh Sailboat(uint sail, uint trim)
    {
        var hull = new Hull(0.90f, 0.36f, 0.13f) { Stern = 0.78f, Sheer = 0.07f };
        var boat = hull.Build(Paint.Lacquer(0xFFFFFF), Boards, Paint.Lacquer(trim), Paint.Lacquer(trim), sunk: 0.03f);
        boat.Foam(hull, 0.035f);
        // The mast starts at 0.10, the hull's 0.13 less the 0.03 of sunk.
        boat.Beam(new(0.06f, 0, 0.10f), new(0.06f, 0, 1.18f), 0.028f, Paint.Wood);
        boat.Beam(new(0.06f, 0, 0.27f), new(-0.42f, 0.02f, 0.27f), 0.022f, Paint.Wood);
        // x runs aft from the mast and y upwards. The width shrinks to 4 % at the top, and the
        // sine bulges the middle while both edges stay nearly flat: sin(3) is only 0.14.
        boat.Sheet((x, y) => new(0.045f - x * 0.46f * (1 - 0.96f * y), 0.09f * MathF.Sin(x * 3) * (1 - y), 0.29f + 0.86f * y),
            Paint.Plaster(sail) with { Pattern = (uv, c) => MathF.Abs(uv.Y - 0.30f) < 0.05f ? Vector3.One : c }, 12, 14, new(0.46f, 1));
        boat.Sheet((x, y) => new(0.085f + x * 0.34f * (1 - 0.96f * y), 0.06f * MathF.Sin(x * 3) * (1 - y), 0.26f + 0.70f * y), Paint.White,
            10, 10);
        boat.Box(new(-0.32f, -0.10f, 0.11f), new(0.05f, 0, 0), new(0, 0.20f, 0), new(0, 0, 0.04f), Paint.Wood);
        boat.Ellipsoid(new(0.06f, 0, 1.19f), new(0.026f), Paint.Gold, 8);
        return boat;
    }

    private static Mesh Ferry()
    {
        var (blue, red) = (Paint.Lacquer(0x2F86E0), Paint.Lacquer(0xF0503C));
        var hull = new Hull(0.96f, 0.40f, 0.14f) { Stern = 0.88f, Sheer = 0.05f };
        var boat = hull.Build(blue, Boards, Paint.White, Paint.White, sunk: 0.03f);
        boat.Foam(hull, 0.035f);
        Cabin(boat, new(-0.08f, 0, 0.11f), new(0.50f, 0.26f, 0.15f), red);
        // The lower cabin and its roof end at 0.11 + 0.15 + 0.022 = 0.282, so this one sinks
        // slightly into the roof.
        Cabin(boat, new(0.04f, 0, 0.28f), new(0.17f, 0.18f, 0.12f), red);
        boat.Lathe(new(-0.20f, 0, 0.28f), [new(0.05f, 0), new(0.046f, 0.13f)], blue, 16);
        boat.Lathe(new(-0.20f, 0, 0.41f), [new(0.052f, 0), new(0.052f, 0.04f), new(0, 0.03f)], Paint.Dark, 16);
        // The lower cabin's wall is at 0.13 and its glass at 0.134, so the rings lie just outside
        // both.
        foreach (var side in new[] { -0.135f, 0.135f }) boat.Ring(new(-0.26f, side, 0.20f), new(0.036f, 0, 0), new(0, 0, 0.036f), 0.014f,
            red, 18, 8);
        return boat;
    }

    /// <summary>Adds a cabin with windows on all sides and a protruding roof.</summary>
    private static void Cabin(Mesh boat, Vector3 foot, Vector3 size, Material roof)
    {
        Around(0, 0, size.Z, Paint.White);
        // One box of glass passes through the whole cabin and stands out by 0.004, which shows as
        // a band of windows all round.
        Around(0.004f, size.Z * 0.36f, size.Z * 0.42f, Pane);
        Around(0.022f, size.Z, 0.022f, roof);

        void Around(float wider, float up, float height, Material paint) =>
            boat.Box(foot + new Vector3(-size.X / 2 - wider, -size.Y / 2 - wider, up), new(size.X + wider * 2, 0, 0),
                new(0, size.Y + wider * 2, 0),
                new(0, 0, height), paint);
    }
}
