/*
 * Builds a terrace of eleven houses in an L shape around a garden on 4×4 tiles, in two sets of
 * wall colours. Terrace walks through the colours, makes a box for each house and passes it to
 * House with its street wall and its index. That index decides nearly all variation: height, door
 * side, window type, chimney and smoke. Board then closes the row with a flat imitation of a
 * house, and Garden fills the space inside the L. All of them add to the mesh of the same plot.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class ElevenHouses : ICatalogue
{
    private static readonly uint[] Doors = [0x2F86C8, 0xE8503C, 0x2F9A78, 0x7A62C8, 0xF5A92E];

    public IEnumerable<IStudioWork> Works => GridObject.Building("harbourTerrace", 4,
        () => Terrace([0xFFD98A, 0xFFB8A0, 0xB4E8C8, 0xBFE3F7, 0xF7C0D4, 0xFFF2DA, 0xD0C8F4, 0xFFCB94, 0xA8DCD4, 0xFFE9A8, 0xF4A8A0],
            0xE8503C),
        () => Terrace([0xBFE3F7, 0xFFE9A8, 0xF4A8A0, 0xA8DCD4, 0xFFF2DA, 0xD0C8F4, 0xFFCB94, 0xB4E8C8, 0xF7C0D4, 0xFFD98A, 0x9FC4EC],
            0x2499B0));

    /// <summary>A terrace of eleven houses on 4×4 tiles. The twelfth is only a painted board.</summary>
    private static Mesh Terrace(uint[] paints, uint accent)
    {
        // The code expects eleven colours: House treats index 10 as the last house, and the board
        // stands where an eleventh house ends.
        var plot = new Plot(4, 4, Paint.Lawn);
        var mesh = plot.Mesh;
        plot.Box(0.18f, 1.00f, 3.68f, 0.30f, 0.012f, Paint.Paving);
        plot.Box(1.00f, 1.00f, 0.30f, 2.90f, 0.014f, Paint.Paving);
        const float wide = 0.575f, narrow = 0.49f, deep = 0.80f;
        for (var i = 0; i < paints.Length; i++)
        {
            // Each house is 0.155 higher than the one before, from 1.00 for the first to 2.55 for
            // the eleventh.
            var height = 1.00f + i * 0.155f;
            var inRow = i < 6;
            // Houses 0 to 5 run from high u to low u along the back. Houses 6 to 10 turn the
            // corner and run towards high v, so their street wall is the one that faces +u.
            var house = inRow ? plot.Box(3.80f - (i + 1) * wide - 0.16f, 0.20f, wide, deep, height, Paint.Plaster(paints[i]))
                : plot.Box(0.20f, 1.00f + (i - 6) * narrow, deep, narrow, height, Paint.Plaster(paints[i]));
            House(house, inRow ? house.Left : house.Right, i, inRow);
        }
        // The last house ends at v = 1.00 + 5 × 0.49 = 3.45, so the board follows after a gap of
        // 0.02, about level with the fronts at u = 1.00.
        Board(mesh, new(0.98f, 3.47f, Plot.Slab), paints[3]);
        Garden(plot, accent);
        return mesh.AboveGround();
    }

    private static void House(Solid house, Wall front, int i, bool inRow)
    {
        // Rounding down makes each storey at least 0.40 high. A height of 1.00 gives two storeys
        // of 0.50, and 2.55 gives six of 0.425.
        var (storeys, roof) = ((int)(house.Size.Z / 0.40f), Paint.RoofTiles(i % 3 == 1 ? 0xE8623Cu : 0xF07A34u));
        var storey = house.Size.Z / storeys;
        house.Band(0, 0.07f, Paint.Stone(0xD2C8BC), 0.012f);
        // The ridge runs away from the street in both rows, so the gable with its porthole is
        // above the front wall.
        house.Gable(0.34f, roof, Paint.White, inRow, 0.035f);
        house.Band(house.Size.Z - 0.03f, 0.035f, Paint.White, 0.012f);
        float middle = front.Width / 2, window = 0.13f;
        for (var floor = 0; floor < storeys; floor++)
        {
            var y = floor * storey + 0.12f;
            foreach (var x in new[] { middle - 0.125f - window / 2, middle + 0.125f - window / 2 })
            {
                // The comparison x > middle is made first, then compared with the parity of i.
                // Even houses lose the right window on the ground floor and odd houses the left
                // one, which is the side where the door goes.
                if (floor == 0 && x > middle == (i % 2 == 0)) continue;
                if (i % 3 == 1) front.Arched(x, y, window, 0.22f, cross: false);
                else front.Window(x, y, window, 0.20f, flowers: floor == 1 && i % 3 == 0);
            }
        }
        front.Porthole(middle, front.Height + 0.12f, 0.055f);
        // The door is 0.16 wide. It spans middle + 0.04 to + 0.20 for even houses and middle -
        // 0.20 to - 0.04 for odd ones, in step with the window left out above.
        var door = middle + (i % 2 == 0 ? 0.04f : -0.20f);
        front.Door(door, Paint.Planks(Doors[i % 5]), 0.16f, 0.29f);
        front.Panel(door - 0.02f, 0, 0.20f, 0.05f, 0.10f, Paint.Concrete);

        // The side walls of the first and last house are visible too.
        if (i is 0) for (var floor = 0; floor < storeys; floor++) house.Right.Windows(2, floor * storey + 0.14f, 0.15f, 0.20f);
        if (i is 10) for (var floor = 0; floor < storeys; floor++) house.Left.Windows(2, floor * storey + 0.14f, 0.15f, 0.20f);
        // From here on only odd houses continue: they get a chimney, and houses 1, 5 and 9 also
        // get smoke.
        if (i % 2 == 0) return;
        // This solid supplies the bounds for the white band. The box that draws the bricks repeats
        // its corner and size, so keep the two equal.
        var stack = new Solid(house.Mesh, house.Min + new Vector3(0.10f, 0.10f, house.Size.Z + 0.04f), new(0.11f, 0.11f, 0.56f));
        house.Mesh.Box(stack.Min, new(0.11f, 0, 0), new(0, 0.11f, 0), new(0, 0, 0.56f), Paint.Brick(0xC96A4C));
        stack.Band(0.52f, 0.05f, Paint.White, 0.018f);
        if (i % 4 == 1) house.Mesh.Smoke(stack.Min + new Vector3(0.055f, 0.055f, 0.60f));
    }

    /// <summary>Adds the plywood board in the shape of a house, and the stick that supports it.</summary>
    private static void Board(Mesh mesh, Vector3 foot, uint paint)
    {
        // The board is 0.42 wide along v and faces +u. Since up has length 1, heights are plain
        // distances, while positions along the board are fractions of its width.
        Vector3 along = new(0, 0.42f, 0), up = new(0, 0, 1), thick = new(0.035f, 0, 0);
        const float height = 2.66f, gable = 0.30f;
        var front = Paint.Plaster(paint);
        mesh.Box(foot, thick, along, up * height, Paint.Planks(0xD8A868));
        mesh.Quad(foot + thick * 1.1f, along, up * height, front);
        mesh.Plate(foot + along / 2 + up * height, along * 0.56f, up * gable, thick * 1.1f, [new(-1, 0), new(0, 1), new(1, 0)],
            Paint.Lacquer(0xF07A34),
            Paint.Planks(0xD8A868));
        // Paint lies in front of the board, and coat moves a layer further out. The blue panes use
        // 0.15 so that they do not coincide with the white frames.
        var face = foot + thick * 1.25f;
        void Paintwork(float x, float y, float wide, float high, uint colour, float coat = 0) =>
            mesh.Quad(face + thick * coat + along * x + up * y, along * wide, up * high, Paint.Plaster(colour));
        for (var floor = 0; floor < 6; floor++)
            foreach (var x in new[] { 0.14f, 0.58f })
            {
                // The painted door takes the place of the right window on the ground floor.
                if (floor == 0 && x > 0.5f) continue;
                // Windows painted by hand, slightly out of place.
                var slip = 0.05f * (Noise.Hash(floor, (int)(x * 9)) - 0.5f);
                Paintwork(x - 0.03f, 0.10f + floor * 0.44f + slip, 0.34f, 0.26f, 0xFFFFFF);
                Paintwork(x + 0.02f, 0.13f + floor * 0.44f + slip, 0.24f, 0.20f, 0x6FC0EA, 0.15f);
            }
        Paintwork(0.56f, 0, 0.30f, 0.32f, 0xE8503C);
        // The stick starts behind the board at a height of 1.55 and reaches the ground 0.62
        // further back, where a short log lies across its foot.
        mesh.Beam(foot + along * 0.6f + up * 1.55f, foot + along * 0.6f + new Vector3(-0.62f, 0, 0), 0.055f, Paint.Wood);
        mesh.Beam(foot + along * 0.6f + new Vector3(-0.62f, -0.08f, 0.02f), foot + along * 0.6f + new Vector3(-0.62f, 0.10f, 0.02f),
            0.07f, Paint.Trunk);
    }

    private static void Garden(Plot plot, uint accent)
    {
        var mesh = plot.Mesh;
        mesh.Tube(Shaping.Bow(new(1.2f, 2.40f, 0), new(1.9f, 2.3f, 0), new(2.0f, 3.3f, 0), new(3.1f, 3.86f, 0)), 0.09f,
            Paint.Plaster(0xF2DDB0), 30, 8);
        mesh.Tube(Shaping.Bow(new(2.6f, 1.2f, 0), new(2.6f, 1.8f, 0), new(2.1f, 2.2f, 0), new(2.06f, 2.9f, 0)), 0.09f,
            Paint.Plaster(0xF2DDB0), 30, 8);
        mesh.Oval(new(3.02f, 2.52f, Plot.Slab), new(0.54f, 0.44f), [new(1.08f, 0), new(1.04f, 0.05f), new(0.92f, 0.05f)],
            Paint.Stone(0xD8D0C4));
        // The water extends to 0.95 of the oval and the stone rim inwards to 0.92, so the rim
        // covers the edge of the water.
        mesh.Oval(new(3.02f, 2.52f, Plot.Slab), new(0.54f, 0.44f), [new(0.95f, 0.028f), new(0, 0.03f)], Paint.Water);
        mesh.Put(Animals.Duck(), new(2.92f, 2.56f, 0.05f), heading: 60);
        mesh.Put(Animals.Duck(), new(3.20f, 2.40f, 0.05f), heading: 30, scale: 0.7f);
        mesh.Tree(1.84f, 1.76f, 0.78f, 0xF08CB0, 4);
        mesh.Tree(3.56f, 1.66f, 0.84f, seed: 2);
        mesh.Tree(1.66f, 3.40f, 0.66f, seed: 6);
        mesh.Bench(2.56f, 3.06f);
        mesh.LivePerson(new(2.96f, 3.38f, Plot.Slab), "grandpaSoon-sit-sw");
        mesh.Put(Umbrellas.Umbrella(accent, 0xFFFFFF, 0.26f, 0.52f), new(2.32f, 1.92f, Plot.Slab));
        mesh.Lathe(new(2.32f, 1.92f, Plot.Slab), [new(0.12f, 0.15f), new(0.12f, 0.17f), new(0, 0.17f)], Paint.White, 16);
        // The first two stretches leave an opening from u = 2.86 to 3.34. The third starts at the
        // corner where the second ends.
        foreach (var (from, to) in new[] { (new Vector3(1.36f, 3.92f, 0), new Vector3(2.86f, 3.92f, 0)), (new(3.34f, 3.92f, 0), new(3.92f,
            3.92f, 0)),
            (new(3.92f, 3.92f, 0), new(3.92f, 1.36f, 0)) })
            mesh.Fence(from, to, Paint.White, 0.17f);
        // The front hedge stops at u = 1.50 + 8 × 0.15 = 2.70, before the opening in the fence.
        for (var i = 0; i < 9; i++)
        {
            mesh.Bush(1.50f + i * 0.15f, 3.76f, 0.085f, seed: i, flowers: true);
            mesh.Bush(3.76f, 2.20f + i * 0.16f, 0.085f, seed: i + 3, flowers: i % 2 == 0);
        }
        mesh.Put(Animals.Gnome(), new(1.50f, 2.78f, Plot.Slab), heading: 40);
    }
}
