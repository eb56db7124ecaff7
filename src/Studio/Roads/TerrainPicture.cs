using System.Numerics;

namespace Harborside.Studio;

/// <summary>Picture of a tile of terrain. As for everything on the grid, its position is the front corner of the tile.</summary>
/// <param name="Shape">The sides on which the same terrain continues.</param>
public sealed record TerrainPicture(Category Category, string Name, RoadShape Shape, ITerrain Terrain) : PictureRecipe(Category, Name)
{
    // In tiles: pictures of neighbouring tiles overlap, because the island would show between them otherwise.
    private const float Overlap = 0.012f;

    /// <summary>Height of the picture's position.</summary>
    public float Level { get; init; }

    protected override void Describe(Fingerprint fingerprint)
    {
        const int steps = 60;
        fingerprint.Add(TerrainPainter.Version).Add((int)Shape.Sides);
        if (Level != 0) fingerprint.Add(Level);
        for (var i = 0; i <= steps * steps; i++)
        {
            var place = new Vector2(i % steps, i / steps) / (steps - 1) - new Vector2(0.5f);
            if (Terrain.HeightAt(place) is var height && !float.IsNaN(height)) fingerprint.Add(height).Add(Terrain.ColourAt(place, height));
        }
    }

    protected override IReadOnlyList<Layer> Draw() => [TerrainPainter.Paint(Terrain, Owns).SeenFrom(new(1, 1, Level), Layer.Tile)];

    private bool Owns(Vector2 place) =>
        -place.X < End(Sides.NW) && place.X < End(Sides.SE) && -place.Y < End(Sides.NE) && place.Y < End(Sides.SW);

    private float End(Sides side) => 0.5f + (Shape.GoesOn(side) ? Overlap : 0);
}
