namespace Harborside.Studio;

/// <summary>Floors of building sites, named after the edges of the site on which the tile lies. Those on water float.</summary>
public sealed class YardFloors : ICatalogue
{
    private const Sides Everywhere = Sides.NW | Sides.NE | Sides.SW | Sides.SE;

    public IEnumerable<IStudioWork> Works => new[] { false, true }.SelectMany(Floors);

    private static IEnumerable<IStudioWork> Floors(bool isAfloat)
    {
        return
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

        TerrainPicture Floor(string name, Sides goesOn, Heap heap)
        {
            var shape = new RoadShape(goesOn);
            var ground = new YardSoil(shape, heap, isAfloat);
            return new(Category.Site, $"yardFloor-{name}{(isAfloat ? "-afloat" : "")}", shape, ground);
        }
    }
}
