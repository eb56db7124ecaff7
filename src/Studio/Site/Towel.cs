using System.Numerics;

namespace Harborside.Studio;

/// <summary>A towel on a post or a buoy, which marks land that can be bought.</summary>
public static class Towel
{
    private const float Left = 0.24f, Width = 0.50f, Long = 0.36f, Bar = 0.60f, Line = 0.52f;
    private static readonly Material Coral = Paint.Plaster(0xFF6A5A), White = Paint.Plaster(0xFFFBF2), Teal = Paint.Plaster(0x2CB3C2);
    private static readonly Material Sun = Paint.Plaster(0xFFC62E), Red = Paint.Lacquer(0xE8322E);

    public static Mesh OnPost(float t, bool isOnSale = false, bool isTorn = false)
    {
        var mesh = new Mesh();
        mesh.Lathe(new(0.49f, Line, -0.01f), [new(0.040f, 0), new(0.034f, Bar + 0.10f), new(0, Bar + 0.12f)], Paint.Trunk, 10);
        mesh.Lathe(new(0.49f, Line, 0), [new(0.11f, 0), new(0.07f, 0.045f), new(0, 0.06f)], Paint.Plaster(0xA8743E), 12);
        mesh.Beam(new(Left - 0.04f, Line, Bar), new(Left + Width + 0.04f, Line, Bar), 0.045f, Paint.Wood);
        if (isOnSale)
            Percent(mesh, new(0.49f, Line + 0.03f, Bar + 0.22f));
        else
            Coin(mesh, new(0.49f, Line + 0.03f, Bar + 0.17f));
        Hang(mesh, t, isOnSale ? Sun : Coral, isTorn);
        return mesh;
    }

    public static Mesh OnBuoy(float t, bool isOnSale = false, bool isTorn = false)
    {
        var mesh = new Mesh();
        var red = Paint.Lacquer(0xF04B3E);
        mesh.Lathe(new(0.49f, Line, 0), [new(0.22f, 0), new(0.23f, 0.05f), new(0.16f, 0.14f), new(0.05f, 0.17f)], red, 24);
        mesh.Lathe(new(0.49f, Line, 0.045f), [new(0.238f, 0), new(0.222f, 0.035f)], White, 24);
        mesh.Lathe(new(0.49f, Line, 0.15f), [new(0.030f, 0), new(0.026f, Bar - 0.05f), new(0, Bar - 0.03f)], Paint.White, 10);
        mesh.Beam(new(Left - 0.04f, Line, Bar), new(Left + Width + 0.04f, Line, Bar), 0.045f, Paint.Wood);
        if (isOnSale)
            Percent(mesh, new(0.49f, Line + 0.03f, Bar + 0.22f));
        else
            Coin(mesh, new(0.49f, Line + 0.03f, Bar + 0.17f));
        Hang(mesh, t, isOnSale ? Sun : Coral, isTorn);
        return LandForSale.Afloat(mesh, t);
    }

    /// <summary>Adds a towel that hangs over the rail and moves in the wind. If it is torn, only the upper half is left.</summary>
    private static void Hang(Mesh mesh, float t, Material stripes, bool isTorn)
    {
        const int columns = 10, rows = 8;
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < (isTorn ? rows / 2 : rows); row++)
            {
                var material = row == rows - 2 ? Teal : column % 4 < 2 ? stripes : White;
                var a = At(column, row);
                var b = At(column + 1, row);
                var c = At(column + 1, row + 1);
                var d = At(column, row + 1);
                mesh.Add(a, b, c, material);
                mesh.Add(a, c, d, material);
            }

        Vertex At(int column, int row)
        {
            float across = column / (float)columns, down = (isTorn && row == rows / 2 && column % 2 == 1 ? row - 1.6f : row) / rows;
            var angle = t * MathF.Tau - down * 2.2f + across * 3.4f;
            var before = 0.040f + down * (0.045f + 0.040f * MathF.Sin(angle));
            var slope = down * 0.040f * 3.4f * MathF.Cos(angle) / Width;
            var place = new Vector3(Left + across * Width, Line + before, Bar + 0.02f - down * Long);
            return new(place, Vector3.Normalize(new(-slope, 1, 0.1f)), new(across, down));
        }
    }

    /// <summary>Adds a red disc with a percent sign, for land at a reduced price.</summary>
    private static void Percent(Mesh mesh, Vector3 centre)
    {
        Coin(mesh, centre, 0.19f, White, Red, rim: 0.86f);
        var front = centre + new Vector3(0, 0.03f, 0);
        mesh.Beam(front + new Vector3(-0.07f, 0, -0.095f), front + new Vector3(0.07f, 0, 0.095f), 0.03f, White);
        foreach (var side in new[] { 1, -1 })
            Coin(mesh, front + new Vector3(-0.09f * side, 0, 0.055f * side), 0.042f, White, White);
    }

    private static void Coin(Mesh mesh, Vector3 centre) => Coin(mesh, centre, 0.095f, Paint.Gold, Paint.Metal(0xFFE27A));

    private static void Coin(Mesh mesh, Vector3 centre, float radius, Material edge, Material face, float rim = 0.68f)
    {
        const int sides = 24;
        const float thick = 0.04f;
        for (var i = 0; i < sides; i++)
        {
            mesh.Flat(centre, At(i, radius), At(i + 1, radius), edge);
            mesh.Quad(At(i, radius), At(i + 1, radius) - At(i, radius), new(0, -thick, 0), edge);
            mesh.Flat(Raised(centre), Raised(At(i, radius * rim)), Raised(At(i + 1, radius * rim)), face);
        }

        Vector3 At(int side, float size)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return centre + new Vector3(cos, 0, sin) * size;
        }
        static Vector3 Raised(Vector3 place) => place + new Vector3(0, 0.008f, 0);
    }
}
