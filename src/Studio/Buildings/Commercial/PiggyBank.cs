/*
 * Builds a columned bank hall with a golden pig on its flat roof and a ladder leaning towards the
 * pig. Bank works from the ground up, and each layer starts at the height where the one below
 * ends: steps, hall and columns, roof, then pig and ladder. Pig returns a separate model that is
 * placed on the roof, while Ladder adds its beams straight to the mesh.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class PiggyBank : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("piggyBank", 2, Bank);

    /// <summary>A bank on 2×2 tiles in the shape of a piggy bank, with a ladder to its slot.</summary>
    private static Mesh Bank()
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xE9D9BE, 0.20f));
        var mesh = plot.Mesh;
        var stone = Paint.Stone(0xFFEBC8);
        var white = Paint.White;
        // Each step is 0.05 high and 0.09 shallower than the one below, so the treads show only at
        // the front. The three together give the 0.15 in floor.
        for (var step = 0; step < 3; step++) plot.Box(0.20f, 0.20f, 1.52f, 1.50f - step * 0.09f, 0.05f, white, Plot.Slab + step * 0.05f);
        const float floor = Plot.Slab + 0.15f;
        var hall = plot.Box(0.30f, 0.28f, 1.32f, 0.84f, 0.62f, stone, floor);
        hall.Left.Door(0.52f, Paint.Planks(0x7A52B8), 0.28f, 0.42f, frame: Paint.Gold);
        foreach (var x in new[] { 0.18f, 0.94f }) hall.Left.Arched(x, 0.14f, 0.20f, 0.32f);
        foreach (var x in new[] { 0.12f, 0.52f }) hall.Right.Arched(x, 0.14f, 0.20f, 0.32f);
        // The columns end at 0.62 above the floor, as the hall does, so the roof rests on both. A
        // change of that height has to be made in all three places.
        for (var i = 0; i < 4; i++)
            mesh.Lathe(new(0.38f + i * 0.386f, 1.34f, floor),
                [new(0.085f, 0), new(0.085f, 0.05f), new(0.062f, 0.07f), new(0.054f, 0.52f), new(0.085f, 0.57f),
                new(0.085f, 0.62f)], white, 20);
        var roof = plot.Box(0.24f, 0.22f, 1.44f, 1.24f, 0.11f, white, floor + 0.62f);
        roof.Band(0.07f, 0.05f, Paint.Gold, 0.02f);
        roof.Flat(Paint.Tiles(0xF2DDB4, 0.16f), white, 0.05f);
        foreach (var x in new[] { 0.30f, 0.94f })
        {
            // Heights count from the bottom of the roof, so the negative start lets the banner
            // hang down in front of the columns.
            roof.Left.Panel(x, -0.42f, 0.15f, 0.44f, 0.02f, Paint.Plaster(0x8A4FD8), 0.02f);
            roof.Left.Panel(x + 0.045f, -0.24f, 0.06f, 0.06f, 0.012f, Paint.Gold, 0.035f);
        }
        mesh.Put(Pig(), new(0.88f, 0.82f, roof.Top + 0.01f), heading: 62);
        Ladder(mesh, new(1.60f, 0.74f, roof.Top + 0.01f), new(1.30f, 0.78f, roof.Top + 0.86f));
        foreach (var (u, v) in new[] { (0.20f, 1.80f), (1.72f, 1.80f) })
        {
            mesh.Lathe(new(u, v, Plot.Slab), [new(0.07f, 0), new(0.10f, 0.12f), new(0, 0.11f)], white, 16);
            mesh.Crown(new(u, v, 0.24f), new(0.11f), 0x4F9E38, 3);
        }
        return mesh;
    }

    /// <summary>
    /// The figure has its own axes: y is up and the snout points along positive z. Body, head and
    /// snout are melted into one shape before the slot is cut, so the cut goes through the blended
    /// surface.
    /// </summary>
    private static Mesh Pig() => Clay.Model(1.02f, figure =>
    {
        var (gold, dark) = (new FigureMaterial(0xFFC02A) { Gloss = 1.9f }, new FigureMaterial(0x6A4210));
        var slot = Shape.Box(new(0, 1.0f, -0.05f), new(0.035f, 0.12f, 0.17f), 0.01f);
        figure.Add(Shape.Melt(0.14f, Shape.Ball(new(0, 0.54f, 0), new Vector3(0.42f, 0.39f, 0.52f)),
            Shape.Ball(new(0, 0.62f, 0.44f), new Vector3(0.29f, 0.28f, 0.24f)),
            Shape.Limb(new(0, 0.56f, 0.5f), new(0, 0.55f, 0.73f), 0.145f, 0.135f)).Without(slot), gold);
        // The dark box is slightly wider and longer than the cutter, so it fills the bottom of the
        // slot from edge to edge.
        figure.Add(Shape.Box(new(0, 0.86f, -0.05f), new(0.04f, 0.04f, 0.18f), 0.01f), dark);
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var z in new[] { -0.28f, 0.28f }) figure.Add(Shape.Limb(new(side * 0.22f, 0.32f, z), new(side * 0.23f, 0.06f, z),
                0.12f, 0.10f), gold);
            figure.Add(Shape.Lock(new(side * 0.17f, 0.84f, 0.40f), new(side * 0.26f, 1.02f, 0.42f), new(side * 0.34f, 0.88f, 0.56f), 0.09f,
                0.02f), gold);
            figure.Add(Shape.Ball(new(side * 0.16f, 0.72f, 0.63f), 0.038f), dark);
            figure.Add(Shape.Ball(new(side * 0.055f, 0.56f, 0.86f), new Vector3(0.026f, 0.042f, 0.02f)), dark);
        }
        // Both locks of the tail share the point (0, 0.78, -0.62), so they join into one curl.
        figure.Add(Shape.Melt(0.03f, Shape.Lock(new(0, 0.62f, -0.50f), new(0.14f, 0.70f, -0.62f), new(0, 0.78f, -0.62f), 0.035f, 0.03f),
            Shape.Lock(new(0, 0.78f, -0.62f), new(-0.12f, 0.80f, -0.62f), new(0, 0.68f, -0.72f), 0.03f, 0.02f)), gold);
    }, 0.03f);

    private static void Ladder(Mesh mesh, Vector3 foot, Vector3 top)
    {
        foreach (var side in new[] { -0.07f, 0.07f }) mesh.Beam(foot + new Vector3(0, side, 0), top + new Vector3(0, side, 0), 0.028f,
            Paint.Wood);
        // Counting from 1 leaves out the foot and the top, which gives 12 rungs at 1/13 to 12/13
        // of the way. Without the cast to float the division would yield 0 and stack them all at
        // the foot.
        const int rungs = 13;
        for (var i = 1; i < rungs; i++)
        {
            var place = Vector3.Lerp(foot, top, i / (float)rungs);
            mesh.Beam(place - new Vector3(0, 0.07f, 0), place + new Vector3(0, 0.07f, 0), 0.022f, Paint.Wood);
        }
    }
}
