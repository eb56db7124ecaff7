/*
 * Builds a phone booth beside a bare tree with nine parrots on it, in two booth colours. Exchange
 * owns the mesh: it lays the dune, lets Booth add its triangles, then grows the tree. Trunk, a
 * curve from foot to tip, serves both the trunk's tube and the roots of the branches, so the
 * branches stay attached if the curve is changed.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class ParrotTelephone : ICatalogue
{
    /// <summary>
    /// Exchange indexes this by bird number, so it needs an entry for each of the nine birds.
    /// </summary>
    private static readonly (uint Feathers, uint Wings)[] Colours =
    [
        (0xE8402F, 0x2F86E0), (0xFFC21E, 0x2FA8E0), (0x4FC04A, 0xE8402F), (0x2F86E0, 0xFFC21E), (0xFF8AC0, 0xFFFFFF), (0xFFFFFF, 0xFFD84A),
        (0xFF8A2E, 0x2F9A78), (0x9A6AE0, 0xFFB02E), (0x3CC4C4, 0xE9508C),
    ];

    public IEnumerable<IStudioWork> Works => GridObject.Building("parrotTelephone", 1,
        () => Exchange(0x8A5AD8),
        () => Exchange(0xE8503C));

    /// <summary>A telephone exchange on 1×1 tile that is run by parrots. One of them covers its ear.</summary>
    private static Mesh Exchange(uint paint)
    {
        var mesh = new Mesh();
        mesh.Dune(0.48f, 0.48f, 0.50f, 0.10f, 2, 0xFFE6A8);
        Booth(mesh, new(0.16f, 0.50f, 0.04f), paint);
        var foot = new Vector3(0.64f, 0.34f, 0.04f);
        Vector3 Trunk(float t) => foot + new Vector3(0.03f * MathF.Sin(t * 5), 0.03f * MathF.Sin(t * 4), t * 1.42f);
        mesh.Tube(Trunk, t => 0.056f * (1 - 0.62f * t), Paint.Trunk, 16, 10);
        for (var i = 0; i < 9; i++)
        {
            // Birds 0 to 7 climb the trunk from t = 0.36 to 0.892 and alternate between -45° and
            // 135°, the two sides of the picture, with a sway of up to 0.55 radians. Bird 8 sits
            // on the tip: t is 1 and reach is 0, which also skips its branch and the gold piece
            // below the perch.
            var (t, angle) = (i == 8 ? 1 : 0.36f + i * 0.076f, (i % 2 == 0 ? -0.785f : 2.356f) + 0.55f * MathF.Sin(i * 2.1f + 1));
            var (sin, cos) = MathF.SinCos(angle);
            var reach = i == 8 ? 0 : 0.30f - 0.12f * t + 0.05f * MathF.Cos(i * 1.9f);
            var (root, perch) = (Trunk(t), Trunk(t) + new Vector3(cos * reach, sin * reach, reach * 0.35f));
            if (reach > 0) mesh.Tube(Shaping.Bow(root, root + new Vector3(cos, sin, 0) * reach * 0.5f, perch - new Vector3(cos, sin, 0.2f)
                * 0.06f, perch + new Vector3(cos, sin, 0.1f) * 0.05f), s => 0.026f - 0.010f * s, Paint.Trunk, 8);
            mesh.Put(Birds.Parrot(Colours[i].Feathers, Colours[i].Wings, coversEar: i == 0), perch + new Vector3(0, 0, 0.01f),
                heading: 45 + (i % 3 - 1) * 38, scale: 1.05f);
            if (reach > 0) mesh.Lathe(perch + new Vector3(cos * 0.06f, sin * 0.06f, -0.07f),
                [new(0.034f, 0), new(0.022f, 0.03f), new(0, 0.05f)], Paint.Gold, 10);
        }
        return mesh.AboveGround();
    }

    private static void Booth(Mesh mesh, Vector3 corner, uint paint)
    {
        const float size = 0.32f, height = 0.66f;
        // Box belongs to a plot, so the booth is built on a plot of its own. Its triangles reach
        // the caller's mesh only through the copy at the end.
        var (plot, lacquer) = (new Plot(1, 1), Paint.Lacquer(paint));
        var booth = plot.Box(corner.X, corner.Y, size, size, height, lacquer, corner.Z);
        foreach (var wall in booth.Walls)
        {
            wall.Panel(0.045f, 0.14f, size - 0.09f, 0.42f, 0.004f, Paint.White);
            // Panes are 0.096 by 0.12 but are spaced 0.108 by 0.135, so the white panel shows
            // between them as glazing bars.
            for (var row = 0; row < 3; row++)
                for (var column = 0; column < 2; column++)
                    plot.Mesh.Quad(wall.Place(0.055f + column * 0.108f, 0.155f + row * 0.135f, 0.008f), wall.Along * 0.096f,
                        new(0, 0, 0.12f), Paint.Glass, Vector2.One);
            wall.Panel(0.02f, 0.60f, size - 0.04f, 0.045f, 0.014f, Paint.White);
        }
        booth.Band(0, 0.06f, lacquer, 0.025f);
        booth.Band(height, 0.04f, lacquer, 0.03f);
        var top = corner + new Vector3(size / 2, size / 2, height + 0.04f);
        plot.Mesh.Lathe(top, [new(0.20f, 0), new(0.17f, 0.05f), new(0.10f, 0.085f), new(0, 0.10f)], lacquer, 24);
        // The tube runs diagonally across the roof, which is level across the picture, and the
        // sine lifts its middle by 0.07. The two ellipsoids below sit at its ends, 0.13 from the
        // centre on both axes.
        plot.Mesh.Tube(t => top + new Vector3((t - 0.5f) * 0.26f, (0.5f - t) * 0.26f, 0.12f + 0.07f * MathF.Sin(t * MathF.PI)), 0.030f,
            Paint.Lacquer(0xFFC21E), 14, 8);
        foreach (var side in new[] { -1, 1 }) plot.Mesh.Ellipsoid(top + new Vector3(side * 0.13f, side * -0.13f, 0.10f),
            new(0.052f, 0.052f, 0.042f), Paint.Lacquer(0xFFC21E), 12);
        mesh.Triangles.AddRange(plot.Mesh.Triangles);
    }
}
