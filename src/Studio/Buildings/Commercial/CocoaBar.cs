/*
 * Models a cocoa bar shaped like a mug, in two colourings that also differ in the object standing
 * at the door. Works builds that object inside its lambda and passes it to Mug, which places it
 * last among the furnishings. Mug starts from the mesh of a snowy yard and adds nearly everything
 * around one point, middle, so moving that point moves the mug with its filling. Deckchair returns
 * a separate small mesh, which Mug turns, enlarges and sets on the marshmallow.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class CocoaBar : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("cocoaBar", 1,
        () => Mug(0xDE3B30, 0x2F66B8, WinterThings.Sledge(0x2F86C8)),
        () => Mug(0x2F8FA8, 0xE8503C, WinterThings.Lantern(0xF5A92E)));

    /// <summary>A cocoa bar on 1×1 tile in the shape of a mug. A marshmallow with a deckchair floats in the cream.</summary>
    private static Mesh Mug(uint glaze, uint wool, Mesh atDoor)
    {
        var mesh = Snow.Yard(1).Mesh;
        var (china, cream) = (Paint.Lacquer(glaze), Paint.Plaster(0xFFF4E0));
        const float radius = 0.32f, height = 0.66f;
        var middle = new Vector3(0.44f, 0.48f, Plot.Slab);
        mesh.Lathe(middle, [new(radius * 0.86f, 0), new(radius * 0.95f, 0.03f), new(radius, 0.10f), new(radius, height),
            new(radius + 0.025f, height + 0.02f), new(radius + 0.02f, height + 0.05f), new(radius - 0.04f, height + 0.04f)], china, 48);
        // The knitted band starts at 0.39, above the 0.33 high door and the portholes, which end
        // at 0.305.
        mesh.Lathe(middle + new Vector3(0, 0, 0.39f), [new(radius, 0), new(radius + 0.035f, 0.02f), new(radius + 0.035f, 0.19f),
            new(radius, 0.21f)], Wool.Knit(wool, 0xFFFFFF, Wool.Hearts, 0.02535f), 48);
        foreach (var (degrees, isDoor) in new[] { (8f, false), (44f, true), (82f, false) })
        {
            // The flat wall pieces sit 0.004 inside the round china. At 0.18 wide, one covers
            // about 32 degrees of the mug, so the steps of 36 and 38 degrees keep them apart.
            var wall = Wall.Facing(mesh, middle, radius - 0.004f, degrees, 0.18f);
            if (isDoor) wall.ArchedDoor(0.01f, Paint.Planks(0x7A4A2A), 0.16f, 0.33f);
            else wall.LitPorthole(0.09f, 0.23f, 0.075f);
        }

        // The handle is also a bench, with a plank and a cushion at its bottom.
        var (right, grip) = (Iso.ScreenRight, middle + Iso.ScreenRight * (radius - 0.03f));
        // Both ends of the handle start 0.03 inside the mug's radius, which hides them in the
        // china.
        mesh.Tube(Shaping.Bow(grip + new Vector3(0, 0, 0.54f), grip + right * 0.36f + new Vector3(0, 0, 0.60f),
            grip + right * 0.36f + new Vector3(0, 0, 0.06f), grip + new Vector3(0, 0, 0.12f)), 0.048f, china, 28, 12);
        mesh.Box(grip + right * 0.04f + new Vector3(-0.06f, -0.06f, 0.17f), right * 0.18f, new(0.13f, 0.13f, 0), new(0, 0, 0.035f),
            Paint.Lacquer(wool));

        // The cream winds 2.6 turns inwards as t goes from 0 to 1: its reach shrinks from 0.27 to
        // 0, it climbs 0.36, and its thickness falls from 0.115 to about 0.029.
        mesh.Tube(t =>
        {
            var (sin, cos) = MathF.SinCos(t * MathF.Tau * 2.6f + 3.9f);
            var reach = (radius - 0.05f) * (1 - t);
            return middle + new Vector3(cos * reach, sin * reach, height + 0.07f + 0.36f * t);
        }, t => 0.115f * (1 - 0.75f * t), cream, 90, 12);
        // This solid mound fills the middle of the coil, so there is no view into the mug between
        // the turns.
        mesh.Lathe(middle + new Vector3(0, 0, height - 0.02f), [new(radius - 0.02f, 0.04f), new(radius * 0.6f, 0.18f), new(0, 0.30f)],
            cream, 24);
        foreach (var (offset, tilt) in new[] { (0f, 0.16f), (0.075f, 0.04f) })
        {
            var stick = middle + new Vector3(-0.17f + offset, -0.10f - offset, height + 0.02f);
            // The profile turns inwards at the top and runs back down to 0.40, which leaves a bore
            // 0.16 deep in the end.
            mesh.Turn(stick, new(-tilt, tilt * 0.6f, 0.6f), [new(0.046f, 0), new(0.046f, 0.56f), new(0.024f, 0.56f),
                new(0.024f, 0.40f)], Paint.Plaster(0xB0622C), 14, sharp: true);
        }
        mesh.Smoke(middle + new Vector3(-0.30f, -0.02f, height + 0.57f));

        var soft = middle + new Vector3(0.16f, 0.17f, height + 0.13f);
        mesh.Lathe(soft, [new(0.105f, 0), new(0.12f, 0.02f), new(0.12f, 0.10f), new(0.105f, 0.12f), new(0, 0.12f)],
            Paint.Plaster(0xFFC4D4), 20);
        mesh.Put(Deckchair(wool), soft + new Vector3(0, 0, 0.12f), heading: 60, scale: 1.15f);
        mesh.Put(atDoor, new(0.44f, 0.90f, Plot.Slab), heading: -10, scale: 0.9f);
        mesh.SnowHeap(0.14f, 0.84f, 0.10f);
        mesh.SnowHeap(0.88f, 0.10f, 0.08f, 0.06f);
        return mesh;
    }

    /// <summary>Builds a deckchair that faces u.</summary>
    private static Mesh Deckchair(uint cloth)
    {
        var mesh = new Mesh();
        foreach (var v in new[] { -0.055f, 0.055f })
        {
            mesh.Beam(new(0.08f, v, 0.01f), new(-0.09f, v, 0.19f), 0.018f, Paint.Wood);
            mesh.Beam(new(-0.05f, v, 0.01f), new(0.07f, v, 0.09f), 0.018f, Paint.Wood);
        }
        // The cloth runs from the front beam ends at height 0.085 to the back at 0.185. The sine
        // term is zero at both ends and lowers the middle by 0.05, so the seat sags without
        // leaving its frame.
        mesh.Sheet((x, y) => new(0.07f - y * 0.155f, -0.05f + x * 0.10f, 0.085f + y * 0.10f - 0.05f * MathF.Sin(y * MathF.PI)),
            Paint.Stripes(cloth, 0xFFFFFF) with { Pattern = (uv, c) => MathF.Floor(uv.X * 5) % 2 == 0 ? c : Vector3.One }, 5, 8);
        return mesh;
    }
}
