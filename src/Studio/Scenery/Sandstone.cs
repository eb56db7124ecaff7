using System.Numerics;

namespace Harborside.Studio;

/// <summary>Rocks worn by wind and sand, on land that can't be built on. The island maps contain the position of each.</summary>
public sealed class Sandstone : ICatalogue
{
    private static readonly Vector3 Dark = Colour.Linear(0xD29468), Bright = Colour.Linear(0xF3D0A0), Red = Colour.Linear(0xC07850);

    public IEnumerable<IStudioWork> Works
    {
        get
        {
            (string, Func<Mesh>)[] rocks = [("sandstoneArch", Arch), ("sandstoneStacks", Stacks), ("sandstoneWindow", Window)];
            foreach (var (name, build) in rocks)
            {
                var picture = new SolidPicture(Category.Scenery, name, Vector3.Zero, () => [build()]);
                yield return picture;
                yield return new ShadowPicture(picture);
            }
        }
    }

    /// <summary>Builds an arch between two towers, through which the sea is visible.</summary>
    private static Mesh Arch() => Worn(3.3f, (x, y) =>
    {
        var wall = MathF.Min(MathF.Min(Block(x, y, 1.75f, 0.62f, 3.05f), Block(x, y, 0.1f, 1.9f, 2.25f)), Block(x, y, -1.75f, 0.46f, 2.6f));
        wall = MathF.Min(wall, Block(x, y, -2.75f, 0.26f, 1.35f));
        var window = (new Vector2((x - 0.1f) / 1.05f, (y - 0.35f) / 1.25f).Length() - 1) * 0.95f;
        return MathF.Max(wall, -window);
    }, y => 0.62f - 0.09f * y, [(2.5f, 0.7f, 0.30f), (1.0f, 0.9f, 0.17f), (-2.1f, 0.8f, 0.26f), (-2.4f, 0.55f, 0.15f), (3.0f, 0.1f, 0.18f)]);

    /// <summary>Builds the remains of an arch: three separate towers.</summary>
    private static Mesh Stacks() => Worn(2.1f, (x, y) =>
        MathF.Min(MathF.Min(Block(x, y, 0.35f, 0.46f, 2.0f), Block(x, y, -0.75f, 0.34f, 1.25f)), Block(x, y, 1.25f, 0.26f, 0.8f)),
        y => 0.50f - 0.07f * y, [(0.9f, 0.8f, 0.20f), (-0.3f, 0.9f, 0.13f), (-1.3f, 0.4f, 0.17f)]);

    /// <summary>Builds a low arch.</summary>
    private static Mesh Window() => Worn(2.3f, (x, y) =>
    {
        var wall = MathF.Min(MathF.Min(Block(x, y, -0.9f, 0.62f, 1.75f), Block(x, y, 0.2f, 1.3f, 1.15f)), Block(x, y, 1.75f, 0.24f, 0.6f));
        var window = (new Vector2((x - 0.35f) / 0.46f, (y - 0.12f) / 0.62f).Length() - 1) * 0.45f;
        return MathF.Max(wall, -window);
    }, y => 0.52f - 0.08f * y, [(-1.5f, 0.6f, 0.20f), (0.8f, 0.85f, 0.14f), (2.0f, 0.2f, 0.15f)]);

    /// <summary>Returns the distance from the outline of a block that gets narrower towards its nearly flat top.</summary>
    private static float Block(float x, float y, float middle, float half, float top)
    {
        var away = MathF.Abs(x - middle) / half;
        return MathF.Max((away - 1.16f + 0.10f * y) * half, y - top + 0.14f * away * away);
    }

    /// <param name="outline">Signed distance from the outline of the front, which faces the viewer; negative inside.</param>
    /// <param name="depthAt">Half the thickness for each height.</param>
    /// <param name="boulders">Fallen blocks: offsets to the left and to the front of the middle, and sizes.</param>
    private static Mesh Worn(
        float reach, Func<float, float, float> outline, Func<float, float> depthAt, (float Left, float Before, float Size)[] boulders)
    {
        const float round = 0.34f;
        var rock = new Shape(p =>
        {
            var place = new Vector2(p.X, p.Z) + new Vector2(20);
            var bend = new Vector2(Noise.Cloud(new(place.X * 0.8f, p.Y * 0.9f), 61) - 0.5f, Noise.Cloud(new(place.X * 0.7f, p.Y * 0.6f), 66) - 0.5f);
            var (side, front) = (outline(p.X + 0.8f * bend.X, p.Y + 0.3f * bend.Y) + round, MathF.Abs(p.Z + 0.5f * bend.Y) - depthAt(p.Y) + round);
            var body = new Vector2(MathF.Max(0, side), MathF.Max(0, front)).Length() + MathF.Min(0, MathF.Max(side, front)) - round;
            // Hard layers protrude, and rain has cut gullies.
            var gully = MathF.Abs(Noise.Smooth(place * 1.7f, 62) - 0.5f);
            return 0.7f * (body + 0.11f * (0.5f - LayerAt(p.X, p.Y).Hardness) - 0.30f * (gully - 0.15f));
        }, new(0, reach * 0.45f, 0), reach);
        var mesh = Clay.Model(1, figure => figure.Add(rock.Within(Clay.AboveWater), new(Dark)
        {
            Pattern = (p, _) =>
            {
                var (tone, _) = LayerAt(p.X, p.Y);
                var colour = tone > 0.84f ? Vector3.Lerp(Dark, Red, 0.7f) : Vector3.Lerp(Dark, Bright, tone);
                return colour * (0.92f + 0.16f * Noise.Smooth(new Vector2(p.X * 6 + 30, p.Y * 0.9f), 63));
            },
        }, new(Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 4), Vector3.Zero)), fineness: 0.035f);
        foreach (var (i, (left, before, size)) in boulders.Index())
            mesh.Rock(new Vector3(before - left, before + left, 0) * 0.7071f, size, i + 3, i % 2 == 0 ? 0xD8A078u : 0xEBC092u);
        return mesh.AboveGround();
    }

    /// <summary>Returns the colour and hardness of the layer at a position. Layers are slightly tilted and vary in thickness.</summary>
    private static (float Tone, float Hardness) LayerAt(float x, float y)
    {
        var height = MathF.Max(0, 3.1f * y + 0.22f * x + 3 + 1.1f * MathF.Sin(2.3f * y) + 0.5f * Noise.Smooth(new Vector2(x * 0.7f + 9, 0), 64));
        var layer = (int)height;
        var edge = MathF.Min(height - layer, layer + 1 - height);
        return (Noise.Hash(layer, 0, 67), Noise.Hash(layer, 0, 65) * Noise.Step(0, 0.22f, edge));
    }
}
