using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>A golden frame on the ground around an area of an island. Buildings stand in front of it.</summary>
internal sealed class GroundFrame : Component
{
    // In tiles: how far the glow reaches beyond the area.
    private const float Margin = 0.5f;

    private static readonly Shader Glow = new("GroundFrame", """
        uniform vec4 _Size;
        vec4 paint()
        {
            vec2 reach = abs(texel.xy - 0.5) * _Size.rg - (0.5 * _Size.rg - 0.6);
            float away = length(max(reach, 0.0)) + min(max(reach.x, reach.y), 0.0) - 0.3;
            float line = 1.0 - smoothstep(0.05, 0.08 + fwidth(away), abs(away));
            float glow = 0.55 * exp(-60.0 * away * away) + (away < 0.0 ? 0.14 : 0.0);
            return mix(vec4(1.0, 0.72, 0.08, 1.0) * glow, vec4(1.0, 0.86, 0.34, 1.0), line);
        }
        """);

    public GroundFrame(BaseIslandView island, GridArea area)
    {
        var size = new Vector2(area.Size.U, area.Size.V) + new Vector2(2 * Margin);
        var material = new Material(Glow);
        material.Set("_Size", new Colour(size.X, size.Y, 0));
        var renderer = new MeshRenderer { SortingLayer = SortingLayer.Shadows, Material = material };
        renderer.SetMesh([CreateCorner(0, 0), CreateCorner(1, 0), CreateCorner(1, 1), CreateCorner(0, 1)]);
        var frame = new SceneObject("Frame", island.Object);
        frame.Add(renderer);
        frame.Add(this);

        // The position of an area is its front corner.
        Vertex CreateCorner(int u, int v) => new(
            island.IsometricGridView.GridPointToWorldPosition(
                new GridPoint(area.Index.U + Margin - ((1 - u) * size.X), area.Index.V + Margin - ((1 - v) * size.Y))),
            new Vector2(u, v),
            uint.MaxValue);
    }
}
