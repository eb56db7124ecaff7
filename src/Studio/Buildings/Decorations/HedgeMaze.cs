/*
 * Builds a two-tile hedge maze from a text plan, with a gate, a stone bear on a pedestal in the
 * middle and an umbrella. Maze walks through Plan and sets a hedge box with tufts for each '#',
 * and At turns the plan's row and column numbers into positions on the plot. Gate, pedestal and
 * umbrella use fixed line numbers with At and don't search the plan, so a change to Plan has to
 * keep their cells open or move them too.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class HedgeMaze : ICatalogue
{
    /// <summary>Plan of the maze. Every second row and column is a path, the others are hedges between them.</summary>
    private static readonly string[] Plan =
    [
        "#############",
        "#     #     #",
        "# ### # ### #",
        "# #       # #",
        "# # ## ## # #",
        "#   #   #   #",
        "### #   # ###",
        "#   #   #   #",
        "# ##### ### #",
        "#     #     #",
        "# ### # #####",
        "#   #   #   #",
        "##### #######",
    ];

    public IEnumerable<IStudioWork> Works => GridObject.Building("hedgeMaze", 2, Maze);

    /// <summary>A maze on 2×2 tiles, with a red umbrella in a dead end.</summary>
    private static Mesh Maze()
    {
        var plot = new Plot(2, 2, Paint.Plaster(0xFFD878) with { Pattern = (uv, c) => c * (0.86f + 0.24f * Noise.Smooth(uv * 60)) });
        var mesh = plot.Mesh;
        const float height = 0.15f;
        var hedge = Paint.Hedge with { Colour = Colour.Linear(0x3E9636) };
        for (var row = 0; row < Plan.Length; row++)
            for (var column = 0; column < Plan[row].Length; column++)
            {
                if (Plan[row][column] != '#') continue;
                var u = At(column);
                var v = At(row);
                var du = At(column + 1) - At(column);
                var dv = At(row + 1) - At(row);
                // The box is 0.002 larger on all four sides, so neighbouring hedge cells overlap
                // and leave no gap.
                plot.Box(u - 0.002f, v - 0.002f, du + 0.004f, dv + 0.004f, height, hedge);
                // The tufts are scattered by hashes of the cell, not by a random generator. The
                // second hash swaps row and column and adds 20; without the 20 both would be equal
                // where row equals column, and the tufts would lie on a diagonal.
                for (var i = 0; i < 5; i++)
                    mesh.Ellipsoid(new(u + du * Noise.Hash(i, row, column), v + dv * Noise.Hash(i, column, row + 20),
                        Plot.Slab + height - 0.006f),
                        new(0.030f, 0.030f, 0.018f), Paint.Hedge with { Colour = Colour.Linear(i % 2 == 0 ? 0x58B044u : 0x4AA23Cu) }, 6);
            }
        foreach (var (column, row) in new[] { (12, 0), (0, 12) })
            mesh.Crown(new(At(column) + 0.035f, At(row) + 0.035f, height + 0.11f), new(0.095f), 0x3F9A38, column + row);

        // The opening is column 5 of the last row, from At(5) = 0.750 to At(6) = 0.961.
        var gate = At(5);
        foreach (var u in new[] { gate - 0.01f, At(6) - 0.03f }) plot.Box(u, At(12) - 0.01f, 0.045f, 0.09f, 0.36f, Paint.White);
        mesh.Tube(t => new(gate + 0.01f + t * (At(6) - gate), At(12) + 0.035f, 0.38f + 0.10f * MathF.Sin(t * MathF.PI)), 0.026f,
            Paint.White, 16, 8);
        mesh.Box(new(gate + 0.02f, At(12) + 0.05f, 0.04f), new(0.05f, 0.16f, 0), new(0.02f, 0, 0), new(0, 0, 0.20f), Paint.White);

        // Columns and rows 5 to 7 are the clearing of the plan. Its middle is (0.750 + 1.248) / 2
        // = 0.999.
        Vector3 middle = new((At(5) + At(8)) / 2, (At(5) + At(8)) / 2, Plot.Slab);
        var stone = Paint.Plaster(0xE4DED4);
        mesh.Lathe(middle, [new(0.14f, 0), new(0.14f, 0.06f), new(0.085f, 0.09f), new(0.075f, 0.48f), new(0.115f, 0.52f),
            new(0.115f, 0.57f), new(0, 0.57f)], stone, 28);
        mesh.Put(Bear(), middle + new Vector3(0, 0, 0.57f), heading: 45);
        mesh.Put(Umbrellas.Umbrella(0xF03A34, 0xD82A2A, 0.17f, 0.36f), new(At(11) + 0.09f, At(11) + 0.09f, Plot.Slab));
        return mesh;
    }

    private static float At(int line) => 0.10f + (line + 1) / 2 * 0.076f + line / 2 * 0.211f;

    private static Mesh Bear() => Clay.Model(0.30f, figure =>
    {
        FigureMaterial stone = new(0xD4CEC8), deep = new(0x8A8690);
        figure.Add(Shape.Melt(0.14f, Shape.Ball(new(0, 0.42f, 0), new Vector3(0.38f, 0.44f, 0.34f)),
            Shape.Ball(new(0, 0.98f, 0.04f), 0.30f), Shape.Ball(new(0, 0.90f, 0.28f), 0.13f)), stone);
        foreach (var side in new[] { -1, 1 })
        {
            figure.Add(Shape.Ball(new(side * 0.23f, 1.22f, 0), 0.105f), stone);
            figure.Add(Shape.Limb(new(side * 0.24f, 0.16f, 0.14f), new(side * 0.28f, 0.12f, 0.46f), 0.15f, 0.13f), stone);
            figure.Add(Shape.Limb(new(side * 0.32f, 0.62f, 0.06f), new(side * 0.22f, 0.32f, 0.36f), 0.11f, 0.10f), stone);
            figure.Add(Shape.Ball(new(side * 0.11f, 1.05f, 0.29f), 0.042f), deep);
        }
        figure.Add(Shape.Ball(new(0, 0.95f, 0.40f), 0.055f), deep);
    });
}
