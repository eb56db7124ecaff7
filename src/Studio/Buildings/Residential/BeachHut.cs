/*
 * Builds a small hut on stilts in four variants, which Works lists as pairs of a colour scheme and
 * a method that adds one object at the door. Hut makes the shared part, from the stilts up to the
 * roof and the porch, and then passes its mesh to that method. These methods know nothing of the
 * hut: they use fixed places on the tile, so moving the hut means moving them too.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class BeachHut : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("beachHut", 1,
        () => Hut(new(0xFF8FB0, 0x3F86D0, 0x2FB0A8), Surfboard),
        () => Hut(new(0x5CC4E8, 0xE8503C, 0xF5A92E), Bucket),
        () => Hut(new(0xFFC83C, 0x2F9A8C, 0xE9508C), Lantern),
        () => Hut(new(0x62C88A, 0xF08A2C, 0x4C78C8), Ball));

    /// <summary>A hut on stilts on 1×1 tile, with a crab beside the door.</summary>
    private static Mesh Hut(Scheme scheme, Action<Mesh> atTheDoor)
    {
        var plot = new Plot(1, 1);
        var mesh = plot.Mesh;
        var white = Paint.White;
        var accent = Paint.Planks(scheme.Accent);
        const float floor = 0.20f;
        // The stilts end at 0.18, inside the platform, which spans 0.16 to 0.205, so no gap shows.
        foreach (var (u, v) in new[] { (0.20f, 0.18f), (0.76f, 0.18f), (0.20f, 0.86f), (0.76f, 0.86f) })
            mesh.Lathe(new(u, v, -0.02f), [new(0.036f, 0), new(0.032f, floor)], Paint.Trunk, 10);
        plot.Box(0.12f, 0.10f, 0.72f, 0.82f, 0.045f, Paint.Wood, floor - 0.04f);
        var hut = plot.Box(0.14f, 0.12f, 0.68f, 0.48f, 0.58f, Striped(scheme.Wall), floor);
        hut.Gable(0.27f, Paint.Planks(scheme.Roof), Striped(scheme.Wall), alongV: true, overhang: 0.06f);
        hut.Left.Door(0.08f, accent, 0.20f, 0.36f);
        hut.Right.Windows(1, 0.20f, 0.18f, 0.20f);
        // v 0.60 is the hut's front wall, so the lean of 80 makes the crab cling to it.
        mesh.Put(Animals.Crab(), new(0.62f, 0.60f, floor + 0.22f), heading: -90, lean: 80, scale: 1.1f);
        // The fence starts at u 0.46 to leave the ladder free, whose sides stand at 0.20 and 0.38,
        // and then turns back to the wall.
        mesh.Fence(new(0.46f, 0.90f, floor), new(0.82f, 0.90f, floor), white, 0.15f);
        mesh.Fence(new(0.82f, 0.90f, floor), new(0.82f, 0.60f, floor), white, 0.15f);
        Towel(mesh, new(0.56f, 0.90f, floor + 0.165f), scheme.Accent);
        foreach (var u in new[] { 0.20f, 0.38f }) mesh.Beam(new(u, 0.90f, floor), new(u, 0.99f, 0), 0.028f, Paint.Wood);
        // Each rung is 0.06 higher and 0.025 further back, close to the slant of the sides, which
        // lean 0.09 over a height of 0.20.
        for (var rung = 0; rung < 3; rung++) mesh.Beam(new(0.20f, 0.975f - rung * 0.025f, 0.045f + rung * 0.06f),
            new(0.38f, 0.975f - rung * 0.025f, 0.045f + rung * 0.06f), 0.026f, Paint.Wood);
        atTheDoor(mesh);
        return mesh;
    }

    /// <summary>
    /// Boards take turns between the given colour and cream, and the first tenth of each is
    /// darkened as a joint. The width 0.0972 puts seven on the 0.68 front. For uv.X = 0.25 the
    /// board value is 2.57: board 2, even, so it has the given colour without a joint.
    /// </summary>
    private static Material Striped(uint colour) => Paint.Planks(colour) with
    {
        Pattern = (uv, c) =>
        {
            var board = uv.X / 0.0972f;
            var place = board - MathF.Floor(board);
            return ((int)MathF.Floor(board) % 2 == 0 ? c : Colour.Linear(0xFFF4DC)) * (place < 0.10f ? 0.70f : 1);
        },
    };

    private static void Towel(Mesh mesh, Vector3 rail, uint colour) => mesh.Sheet((x, y) =>
    {
        // The fold is at y = 0.35, so 0.084 hangs inside and 0.156 outside the rail. The ripple of
        // 0.012 is smaller than the offset of 0.018, which keeps the two halves apart.
        var down = MathF.Abs(y - 0.35f);
        return rail + new Vector3(x * 0.20f, (y < 0.35f ? -1 : 1) * (0.018f + 0.012f * MathF.Sin(x * 9)), -down * 0.24f);
    }, Paint.Stripes(colour, 0xFFFFFF), 10, 16, new(0.20f, 0.34f));

    private static void Surfboard(Mesh mesh) => mesh.Put(Board(), new(0.92f, 0.42f, 0.30f), heading: -86, lean: -12);

    private static Mesh Board()
    {
        var mesh = new Mesh();
        mesh.Ellipsoid(Vector3.Zero, new(0.085f, 0.02f, 0.32f), Paint.Lacquer(0xFFC83C), 14);
        // The stripe is 0.002 thicker than the board on both sides, so it shows on each face.
        mesh.Box(new(-0.014f, -0.022f, -0.26f), new(0.028f, 0, 0), new(0, 0.044f, 0), new(0, 0, 0.52f), Paint.Lacquer(0xE8503C));
        return mesh;
    }

    private static void Bucket(Mesh mesh)
    {
        mesh.Lathe(new(0.92f, 0.74f, 0), [new(0.045f, 0), new(0.065f, 0.10f), new(0.05f, 0.10f), new(0, 0.08f)], Paint.Lacquer(0xFFC83C),
            16, sharp: true);
        mesh.Beam(new(0.92f, 0.74f, 0.06f), new(0.98f, 0.70f, 0.20f), 0.022f, Paint.Lacquer(0xE8503C));
        mesh.Ellipsoid(new(0.90f, 0.90f, 0), new(0.06f, 0.06f, 0.05f), Paint.Plaster(0xE8C47E), 8);
    }

    private static void Lantern(Mesh mesh)
    {
        mesh.Beam(new(0.86f, 0.94f, 0), new(0.86f, 0.94f, 0.46f), 0.026f, Paint.Wood);
        mesh.Lathe(new(0.86f, 0.94f, 0.46f), [new(0.045f, 0), new(0.06f, 0.05f), new(0.045f, 0.10f), new(0, 0.12f)], Paint.Lamp(0xFF8A5C),
            14);
    }

    /// <summary>
    /// The height equals the radius, so the ball rests on the ground. Its pattern cuts a full turn
    /// into six segments, white and red by turns: uv.X = 2 gives 1.9, segment 1, which is red.
    /// </summary>
    private static void Ball(Mesh mesh) => mesh.Ellipsoid(new(0.92f, 0.80f, 0.085f), new(0.085f), Paint.Lacquer(0xFFFFFF) with
    {
        Pattern = (uv, c) => (int)(uv.X / MathF.Tau * 6) % 2 == 0 ? c : Colour.Linear(0xE8503C),
    }, 14);
}
