namespace Harborside.Studio;

/// <summary>Plants, piers and other things that can stand between buildings.</summary>
public sealed class Scenery : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("pier", () => Pier(1)),
        .. GridObject.Scenery("lamp", () => Plant(m => m.Lamp(0.5f, 0.5f, 0.62f))).WithNearShadows(),
    ];

    /// <summary>Builds a mesh without a plot.</summary>
    public static Mesh Plant(Action<Mesh> grow)
    {
        var mesh = new Mesh();
        grow(mesh);
        return mesh;
    }

    /// <summary>Builds a wooden pier along v, one tile wide.</summary>
    public static Mesh Pier(int length)
    {
        var mesh = new Mesh();
        for (var i = 0; i < length * 9; i++)
            mesh.Box(new(0.24f, i / 9f, 0.10f), new(0.52f, 0, 0), new(0, 0.098f, 0), new(0, 0, 0.035f),
                Paint.Plaster(i % 3 == 0 ? 0xB9834Au : 0xCB955Au));
        for (var i = 0; i <= length * 2; i++)
            foreach (var u in new[] { 0.22f, 0.78f })
                mesh.Lathe(new(u, i / 2f * 0.98f + 0.03f, -0.06f), [new(0.034f, 0), new(0.034f, 0.29f), new(0, 0.30f)], Paint.Trunk, 10);
        return mesh;
    }

    /// <summary>Builds a parasol, a table and a towel for the beach.</summary>
    public static Mesh Parasol(uint colour)
    {
        var plot = new Plot(1, 1);
        plot.Parasol(0.4f, 0.4f, colour);
        plot.Box(0.50f, 0.56f, 0.34f, 0.14f, 0.012f, Paint.Stripes(colour, 0xFFFFFF), 0);
        return plot.Mesh;
    }
}
