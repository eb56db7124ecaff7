namespace Harborside.Studio;

/// <summary>The floors of building sites, named by the edge of the site where they lie.</summary>
public sealed class YardFloors : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        Floor("n", Sides.SW | Sides.SE, Heap.Planks),
        Floor("ne", Sides.NW | Sides.SW | Sides.SE, Heap.None),
        Floor("e", Sides.NW | Sides.SW, Heap.Bricks),
        Floor("se", Sides.NW | Sides.NE | Sides.SW, Heap.None),
        Floor("s", Sides.NW | Sides.NE, Heap.None),
        Floor("sw", Sides.NW | Sides.NE | Sides.SE, Heap.None),
        Floor("w", Sides.NE | Sides.SE, Heap.Sand),
        Floor("nw", Sides.NE | Sides.SW | Sides.SE, Heap.None),
        Floor("centre", Everywhere, Heap.None),
        Floor("centre-b", Everywhere, Heap.Sand),
        Floor("centre-c", Everywhere, Heap.Bricks),
        Floor("centre-d", Everywhere, Heap.Planks),
        Floor("single", Sides.None, Heap.Bricks),
        Floor("single-b", Sides.None, Heap.Sand),
    ];

    private const Sides Everywhere = Sides.NW | Sides.NE | Sides.SW | Sides.SE;

    private static TerrainPicture Floor(string name, Sides goesOn, Heap heap)
    {
        var shape = new RoadShape(goesOn);
        return new(Category.Site, $"yardFloor-{name}", shape, new YardSoil(shape, heap));
    }
}
