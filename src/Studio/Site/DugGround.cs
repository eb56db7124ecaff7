using System.Numerics;

namespace Harborside.Studio;

/// <summary>The ground below a building that is being placed: the piece that is lifted with it, and the hole where it will stand.</summary>
public sealed class DugGround : ICatalogue
{
    private const float Depth = 0.07f;

    /// <summary>The pictures are two tiles wide; the game stretches them to the size of the building.</summary>
    public IEnumerable<IStudioWork> Works =>
    [
        .. Enum.GetValues<Surface>().Select(s => Picture("floor", s, new Piece(s, IsHole: false)) with { Level = Depth }),
        .. Enum.GetValues<Surface>().Select(s => Picture("hole", s, new Piece(s, IsHole: true))),
    ];

    private static TerrainPicture Picture(string kind, Surface surface, Piece piece) =>
        new(Category.Site, $"{kind}-{surface.ToString().ToLowerInvariant()}", Piece.Shape, piece) { PixelsPerUnit = 1 };

    private sealed record Piece(Surface Surface, bool IsHole) : ITerrain
    {
        public static readonly RoadShape Shape = new(Sides.None);
        private static readonly Vector3 Earth = Colour.Linear(0xA8743E), Deep = Colour.Linear(0x7C5230);
        private static readonly Vector3 Water = Colour.Linear(0x35C6DC), WaterDeep = Colour.Linear(0x1E9AD2);
        private static readonly Vector3 Foam = Colour.Linear(0xC4F8FA);

        public (float Low, float High) Heights => IsHole ? (-Depth, 0) : (0, Depth);

        public float HeightAt(Vector2 p) => Shape.ToEdge(p, 0.07f) < 0.02f ? float.NaN : IsHole ? -Depth : Depth;

        public Vector3 ColourAt(Vector2 p, float height)
        {
            var isTop = height > HeightAt(p) - 0.004f;
            var place = (p + new Vector2(0.5f)) * 2;
            if (Surface == Surface.Water) return isTop && !IsHole ? Waves(place) : WaterDeep;
            if (isTop && !IsHole) return Surfaces.ColourOf(Surface, place);
            var soil = Surface == Surface.Grass ? Earth : Surfaces.ColourOf(Surface, place) * 0.72f;
            var dark = isTop ? 0.35f + 0.3f * Noise.Cloud(place * 3, 81) : Noise.Step(Depth, 0, MathF.Abs(height)) * 0.4f;
            return Vector3.Lerp(soil, Deep, dark);
        }

        private static Vector3 Waves(Vector2 place)
        {
            var (nearest, next) = Noise.Spots(place * 2.4f, 82);
            return Vector3.Lerp(Water, Foam, 0.4f * (1 - Noise.Step(0.03f, 0.10f, next - nearest)));
        }
    }
}
