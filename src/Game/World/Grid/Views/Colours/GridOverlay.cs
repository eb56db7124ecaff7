using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Colours that lie on the ground of an island, one for each tile. While the player builds nothing, they only show where land is for sale: by a
/// stitched seam round each block, like that of a towel.
/// </summary>
public sealed class GridOverlay : Component
{
    // A pixel of the texture is a tile. Thin joints part the tiles; from far away they melt into one.
    private static readonly Shader Shader = new("Tiles", """
        uniform vec4 _Size;
        uniform vec4 _Quiet;
        vec4 paint()
        {
            vec4 seen = texture(picture, texel);
            if (seen.a == 0.0)
                return seen;
            vec2 place = texel.xy * _Size.rg;
            if (_Quiet.r < 0.5)
            {
                vec2 joint = smoothstep(0.47 - fwidth(place), vec2(0.49), abs(fract(place) - 0.5));
                return seen * (1.0 - 0.45 * max(joint.x, joint.y));
            }
            vec2 block = fract(place / 8.0) * 8.0;
            vec2 away = min(block, 8.0 - block);
            vec2 corner = max(1.6 - away, 0.0);
            float edge = min(min(away.x, away.y), 1.6 - length(corner));
            float soft = 0.04 + fwidth(edge);
            float seam = smoothstep(0.31 - soft, 0.31, edge) * smoothstep(0.36 + soft, 0.36, edge);
            float stitch = smoothstep(0.30, 0.22, abs(fract(2.0 * (place.x + place.y)) - 0.5));
            float glow = 0.42 * smoothstep(0.0, 0.3, edge) * smoothstep(1.4, 0.3, edge);
            return mix(seen * glow, vec4(1.0, 0.99, 0.94, 1.0), 0.55 * seam * stitch * smoothstep(0.5, 0.9, seen.a));
        }
        """);

    private readonly Material _material = new(Shader);
    private Texture _colours = null!;

    public required MeshRenderer Renderer { get; init; }

    /// <summary>Whether only seams are seen.</summary>
    public bool IsQuiet
    {
        set => _material.Set("_Quiet", new Colour(value ? 1 : 0, 0, 0));
    }

    public static GridOverlay Create(SceneObject parent) =>
        parent.Add(new GridOverlay { Renderer = parent.Add(new MeshRenderer { SortingLayer = SortingLayer.Background, SortingOrder = 2 }) });

    public void Initialize(GridSize size)
    {
        _colours = new Texture(size.U, size.V, isSmooth: false);
        _material.Set("_Size", new Colour(size.U, size.V, 0));
        (Renderer.Texture, Renderer.Material) = (_colours, _material);
        Renderer.SetMesh([Corner(0, 0), Corner(1, 0), Corner(1, 1), Corner(0, 1)]);

        Vertex Corner(int u, int v) => new(
            IsometricProjection.GridPointToLocalPosition(new GridPoint((u * size.U) - 1, (v * size.V) - 1)), new Vector2(u, 1 - v), uint.MaxValue);
    }

    /// <summary>The graphics card gets all changes of a frame at once.</summary>
    public void SetColor(GridIndex index, Colour colour)
    {
        ref var pixel = ref _colours.Pixels[index.U + (index.V * _colours.Width)];
        var value = new Colour(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A).ToRgba();
        if (pixel == value)
            return;
        pixel = value;
        _colours.Change(index.U, index.V, 1, 1);
    }

    protected override void OnDestroyed() => _colours?.Dispose();
}
