using System.Numerics;

namespace Harborside.Game.World;

/// <summary>The curve between two portals on the world map, bent towards a point between them.</summary>
public sealed record WorldMapRoute(Vector2 From, Vector2 Over, Vector2 To)
{
    private const float DotDistance = 15;
    private const float DotSize = 7;

    private static readonly Material Dots = new(new Shader("Dots", """
        vec4 paint()
        {
            return tint * (1.0 - smoothstep(0.36, 0.5, distance(texel.xy, vec2(0.5))));
        }
        """));

    public float Length => Vector2.Distance(From, Over) + Vector2.Distance(Over, To);

    public Vector2 GetPoint(float share) =>
        Vector2.Lerp(Vector2.Lerp(From, Over, share), Vector2.Lerp(Over, To, share), share);

    /// <summary>Draws the route as a dotted line.</summary>
    public MeshRenderer AddDots(SceneObject parent)
    {
        List<Vertex> corners = [];
        var count = (int)(Length / DotDistance);
        for (var dot = 1; dot < count; dot++)
        {
            var place = GetPoint(dot / (float)count);
            var area = new Rect(place.X, place.Y, 0, 0).Grow(DotSize / 2);
            corners.AddRange(Corner(area, 0, 0), Corner(area, 0, 1), Corner(area, 1, 1), Corner(area, 1, 0));
        }
        var line = new SceneObject("Route", parent).Add(new MeshRenderer { Material = Dots, SortingLayer = SortingLayer.Roads });
        line.SetMesh([.. corners]);
        return line;

        static Vertex Corner(Rect area, float x, float y) =>
            new(area.Min + (area.Size * new Vector2(x, y)), new Vector2(x, y), Colour.White.WithAlpha(0.85f).ToRgba());
    }
}
