using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// A visible wall. Positions on it are given as x from its left end (as the player sees it) and y from its bottom, so the same code works
/// for left and right walls.
/// </summary>
public sealed record Wall(Mesh Mesh, Vector3 Corner, Vector3 Along, Vector3 Out, float Width, float Height)
{
    public const float DoorWidth = 0.20f, DoorHeight = 0.34f;
    public const float WindowWidth = 0.20f, WindowHeight = 0.24f, Sill = 0.16f;
    private const float Frame = 0.024f;

    /// <summary>Returns narrow flat sections on a round tower, evenly spaced, without those on the far side.</summary>
    public static IEnumerable<Wall> Around(Mesh mesh, Vector3 centre, float radius, float width, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var angle = (i + 0.5f) * MathF.Tau / count;
            var outward = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            var along = new Vector3(outward.Y, -outward.X, 0);
            if (outward.X + outward.Y > 0.2f) yield return new(mesh, centre + outward * radius - along * width / 2, along, outward, width,
                0);
        }
    }

    /// <summary>Returns a flat section on a round wall that faces an angle: 0 is u, 90 is v.</summary>
    public static Wall Facing(Mesh mesh, Vector3 middle, float radius, float degrees, float width)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        var along = new Vector3(sin, -cos, 0);
        return new(mesh, middle + new Vector3(cos, sin, 0) * radius - along * width / 2, along, new(cos, sin, 0), width, 0);
    }

    /// <summary>Adds a box that protrudes from the wall. With a negative start (from) it begins inside the wall.</summary>
    public void Panel(float x, float y, float width, float height, float depth, Material material, float from = 0) =>
        Mesh.Box(Place(x, y, from), Along * width, Out * depth, Vector3.UnitZ * height, material);

    public void Window(float x, float y, float width = WindowWidth, float height = WindowHeight, Material? frame = null,
        Material? shutters = null, bool cross = true, bool flowers = false)
    {
        frame ??= Paint.White;
        Mesh.Quad(Place(x, y, 0.006f), Along * width, Vector3.UnitZ * height, Paint.Glass, Vector2.One);
        Panel(x - Frame, y, Frame, height, 0.03f, frame);
        Panel(x + width, y, Frame, height, 0.03f, frame);
        Panel(x - Frame, y + height, width + Frame * 2, Frame * 1.2f, 0.036f, frame);
        Panel(x - Frame * 1.8f, y - Frame * 1.2f, width + Frame * 3.6f, Frame * 1.3f, 0.055f, frame);
        if (cross) Panel(x + width / 2 - 0.007f, y, 0.014f, height, 0.018f, frame);
        if (cross) Panel(x, y + height * 0.58f, width, 0.014f, 0.018f, frame);
        if (shutters is not null)
        {
            Panel(x - Frame - width * 0.42f, y, width * 0.40f, height, 0.025f, shutters);
            Panel(x + width + Frame, y, width * 0.40f, height, 0.025f, shutters);
        }
        if (flowers) FlowerBox(x, y - 0.075f, width);
    }

    /// <summary>Adds evenly spaced windows over the whole width.</summary>
    public void Windows(int count, float y = Sill, float width = WindowWidth, float height = WindowHeight, Material? frame = null,
        Material? shutters = null, bool cross = true, bool flowers = false)
    {
        for (var i = 0; i < count; i++)
            Window(Width * (i + 0.5f) / count - width / 2, y, width, height, frame, shutters, cross, flowers);
    }

    /// <summary>Adds a shop window from the floor to the ceiling.</summary>
    public void ShopWindow(float x, float width, float height = 0.30f, Material? frame = null)
    {
        Panel(x - Frame, 0, width + Frame * 2, 0.07f, 0.035f, frame ?? Paint.White);
        Window(x, 0.075f, width, height, frame, cross: false);
    }

    public void Door(float x, Material leaf, float width = DoorWidth, float height = DoorHeight, Material? frame = null, bool glass = false)
    {
        frame ??= Paint.White;
        Panel(x, 0, width, height, 0.012f, leaf);
        Panel(x - Frame, 0, Frame, height, 0.034f, frame);
        Panel(x + width, 0, Frame, height, 0.034f, frame);
        Panel(x - Frame * 1.6f, height, width + Frame * 3.2f, Frame * 1.4f, 0.05f, frame);
        Panel(x - 0.03f, 0, width + 0.06f, 0.025f, 0.09f, Paint.Concrete);
        var (low, tall) = glass ? (0.06f, height - 0.09f) : (height * 0.58f, height * 0.30f);
        Mesh.Quad(Place(x + width * 0.2f, low, 0.016f), Along * width * 0.6f, Vector3.UnitZ * tall, Paint.Glass, Vector2.One);
        Panel(x + width * 0.80f, height * 0.42f, 0.018f, 0.018f, 0.03f, Paint.Gold);
    }

    /// <summary>Adds a sloping awning of striped cloth with a hanging edge.</summary>
    public void Awning(float x, float y, float width, Material cloth, float depth = 0.17f)
    {
        var drop = new Vector3(0, 0, -0.09f);
        Mesh.Quad(Place(x, y, 0) + drop + Out * depth, Along * width, Out * -depth - drop, cloth);
        Mesh.Quad(Place(x, y - 0.04f, depth) + drop, Along * width, Vector3.UnitZ * 0.04f, cloth);
    }

    /// <summary>Adds a balcony. Its railing is closed, because single bars would be too thin to see at normal zoom.</summary>
    public void Balcony(float x, float y, float width, Material floor, Material rail, float depth = 0.16f)
    {
        const float height = 0.125f, thick = 0.022f;
        Panel(x, y, width, 0.035f, depth, floor);
        Panel(x + 0.01f, y + 0.03f, width - 0.02f, height - 0.03f, thick, Paint.Railing, depth - thick - 0.006f);
        foreach (var end in new[] { x + 0.006f, x + width - thick - 0.006f })
            Panel(end, y + 0.03f, thick, height - 0.03f, depth - thick, Paint.Railing);
        Panel(x, y + height, width, thick, thick * 1.6f, rail, depth - thick * 1.6f);
        Panel(x, y + height, thick, thick, depth, rail);
        Panel(x + width - thick, y + height, thick, thick, depth, rail);
    }

    public void FlowerBox(float x, float y, float width)
    {
        Panel(x, y, width, 0.045f, 0.07f, Paint.Wood);
        var count = Math.Max(3, (int)(width / 0.045f));
        for (var i = 0; i < count; i++)
        {
            var place = Place(x + width * (i + 0.5f) / count, y + 0.055f, 0.04f);
            Mesh.Ellipsoid(place, new(0.030f), Paint.Hedge, 5);
            Mesh.Ellipsoid(place + Out * 0.014f + new Vector3(0, 0, 0.020f), new(0.019f), Plants.Blossom(i), 5);
        }
    }

    /// <summary>Adds a board with a picture on it.</summary>
    public void Sign(float x, float y, float width, float height, SkiaSharp.SKBitmap picture, Material? frame = null)
    {
        Panel(x, y, width, height, 0.066f, frame ?? Paint.White);
        var rim = Math.Min(width, height) * 0.07f;
        Mesh.Quad(Place(x + rim, y + rim, 0.068f), Along * (width - rim * 2), Vector3.UnitZ * (height - rim * 2), Paint.Picture(picture),
            Vector2.One);
    }

    public Vector3 Place(float x, float y, float depth) => Corner + Along * x + Vector3.UnitZ * y + Out * depth;
}
