using System.Numerics;

namespace Harborside.Studio;

/// <summary>The mail ship on a sandbank, with fishing nets and lanterns in front.</summary>
public sealed class StrandedPrompt : ICatalogue
{
    private static readonly Vector3[] Posts =
        [new(0.35f, 4.35f, 1.0f), new(1.45f, 4.70f, 1.05f), new(2.65f, 4.75f, 1.05f), new(3.80f, 4.45f, 1.0f), new(4.70f, 3.55f, 0.95f)];

    public IEnumerable<IStudioWork> Works
    {
        get
        {
            var wreck = new SolidPicture(Category.Buildings, "strandedPrompt", new(5, 5, 0), () => [Wreck()]) { CanBeTapped = true };
            return [wreck, new ShadowPicture(wreck)];
        }
    }

    private static Mesh Wreck()
    {
        var mesh = new Mesh();
        mesh.Put(ThePrompt.Steamer(isAfloat: false), new(2.42f, 2.05f, -0.12f), heading: 4, lean: 11);
        mesh.Dune(1.2f, 2.9f, 1.0f, 0.26f, 1);
        mesh.Dune(3.7f, 2.75f, 1.05f, 0.30f, 2);
        mesh.Dune(4.4f, 1.6f, 0.6f, 0.20f, 3);
        foreach (var post in Posts)
            mesh.Lathe(new(post.X, post.Y, -0.05f), [new(0.045f, 0), new(0.034f, post.Z), new(0, post.Z + 0.02f)], Paint.Wood, 10);
        for (var i = 0; i < 2; i++) Net(mesh, Head(i) - new Vector3(0, 0, 0.12f), Head(i + 1) - new Vector3(0, 0, 0.12f), i);
        Lanterns(mesh);
        for (var i = 0; i < 6; i++)
            mesh.Put(MailBerth.Freight(i % 3, i * 7 + 3), new(2.55f + i * 0.37f % 1.5f, 3.65f + i * 0.23f % 0.55f, 0), heading: i * 70);
        return mesh.AboveGround();
    }

    private static Vector3 Head(int post) => Posts[post] - new Vector3(0, 0, 0.07f);

    /// <summary>Adds a fishing net between two posts, with corks along its upper rope.</summary>
    private static void Net(Mesh mesh, Vector3 from, Vector3 to, int seed)
    {
        const int columns = 12, rows = 6;
        var twine = Paint.Plaster(seed % 2 == 0 ? 0x2E8C8Cu : 0xC8593Cu);
        for (var i = -rows; i <= columns; i++)
            foreach (var way in new[] { 1, -1 })
            {
                var (start, end) = (MathF.Max(0, -i / (float)rows), MathF.Min(1, (columns - i) / (float)rows));
                if (end - start < 0.05f) continue;
                mesh.Tube(t => Thread(i, way, float.Lerp(start, end, t)), 0.0095f, twine, 10, 5);
            }
        mesh.Tube(t => Knot(t, 0), 0.016f, Ropes.Hemp, 16, 6);
        mesh.Tube(t => Knot(t, 1), 0.013f, Ropes.Hemp, 16, 6);
        for (var i = 0; i < 7; i++)
            mesh.Ellipsoid(Knot((i + 0.5f) / 7, 0), new(0.045f, 0.045f, 0.038f), Paint.Lacquer(i % 2 == 0 ? 0xF4552Eu : 0xFFF4E0u), 8);

        Vector3 Thread(int column, int way, float down) =>
            Knot(Math.Clamp((way > 0 ? column + down * rows : columns - column - down * rows) / columns, 0, 1), down);

        Vector3 Knot(float t, float down)
        {
            var sag = 4 * t * (1 - t);
            return Vector3.Lerp(from, to, t) - new Vector3(0, 0, 0.10f * sag + down * (0.46f + 0.12f * sag));
        }
    }

    /// <summary>Adds lanterns on a rope between the posts.</summary>
    private static void Lanterns(Mesh mesh)
    {
        uint[] colours = [0xFFC44A, 0xFF9A4A, 0xFFE08A];
        for (var i = 0; i + 1 < Posts.Length; i++)
        {
            var post = i;
            mesh.Tube(t => Hung(post, t), 0.012f, Ropes.Hemp, 16, 6);
            foreach (var (number, t) in new[] { 0.25f, 0.5f, 0.75f }.Index())
            {
                var place = Hung(i, t) - new Vector3(0, 0, 0.11f);
                mesh.Ellipsoid(place, new(0.070f, 0.070f, 0.084f), Paint.Lamp(colours[(i + number) % 3]) with { Glow = 1.15f }, 10);
                mesh.Lathe(place + new Vector3(0, 0, 0.070f), [new(0.032f, 0), new(0.028f, 0.028f), new(0, 0.032f)], Paint.Dark, 10);
            }
        }

        static Vector3 Hung(int post, float t) =>
            Vector3.Lerp(Head(post), Head(post + 1), t) + new Vector3(0, 0, 0.05f - 0.16f * 4 * t * (1 - t));
    }
}
