using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Colours that lie on the ground of an island, one for each tile. While the player builds nothing, they only show where land is for sale:
/// by a soft seam round each block.
/// </summary>
public sealed class GridOverlay : Component
{
    /// <summary>Above the ground.</summary>
    public const int Order = 2;

    // A pixel of the texture is a tile. Thin joints part the tiles; from far away they melt into one.
    private static readonly Shader Tiles = new("Tiles", """
        uniform vec4 _Size;
        vec4 paint()
        {
            vec2 place = texel.xy * _Size.rg;
            vec4 seen = texture(picture, vec3((floor(place) + 0.5) / _Size.rg, texel.z));
            vec2 joint = smoothstep(0.47 - fwidth(place), vec2(0.49), abs(fract(place) - 0.5));
            return seen * (1.0 - 0.45 * max(joint.x, joint.y));
        }
        """);

    // One surface melts into the next. From afar there are none: many together look like loops.
    private static readonly Shader Seams = new("Seams", """
        uniform vec4 _Size;
        vec4 paint()
        {
            vec2 place = texel.xy * _Size.rg;
            vec2 block = fract(place / 8.0) * 8.0;
            vec2 away = min(block, 8.0 - block);
            float edge = min(min(away.x, away.y), 1.6 - length(max(1.6 - away, 0.0)));
            if (edge > 0.6)
                return vec4(0);

            float near = smoothstep(0.05, 0.03, fwidth(place.x));
            return texture(picture, texel) * 0.15 * near * smoothstep(0.0, 0.2, edge) * smoothstep(0.6, 0.2, edge);
        }
        """);

    private readonly Material _tiles = new(Tiles), _seams = new(Seams);
    private readonly Texture _colours;
    private readonly MeshRenderer _renderer = new() { SortingLayer = SortingLayer.Background, SortingOrder = Order };
    private readonly GridSize _size;

    public GridOverlay(SceneObject parent, GridSize size)
    {
        (_size, _colours) = (size, new Texture(size.U, size.V));
        foreach (var material in new[] { _tiles, _seams })
            material.Set("_Size", new Colour(size.U, size.V, 0));
        _renderer.Texture = _colours;
        parent.Add(_renderer);
        ShowTiles();
        parent.Add(this);
    }

    public void ShowTiles() => Show(_tiles, [new GridArea(new GridIndex(_size.U - 1, _size.V - 1), _size)]);

    /// <summary>Shows nothing but these blocks, by the seams round them.</summary>
    public void ShowSeams(IEnumerable<GridArea> blocks) => Show(_seams, blocks);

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

    protected override void OnDestroyed() => _colours.Dispose();

    private void Show(Material material, IEnumerable<GridArea> areas)
    {
        _renderer.Material = material;
        _renderer.SetMesh([.. areas.SelectMany(GetCorners)]);
    }

    private IEnumerable<Vertex> GetCorners(GridArea area)
    {
        var (right, bottom) = (area.Index.U + 1, area.Index.V + 1);
        var (left, top) = (right - area.Size.U, bottom - area.Size.V);
        return [Corner(left, top), Corner(right, top), Corner(right, bottom), Corner(left, bottom)];

        Vertex Corner(int u, int v) => new(
            IsometricProjection.GridPointToLocalPosition(new GridPoint(u - 1, v - 1)),
            new Vector2((float)u / _size.U, 1 - ((float)v / _size.V)),
            uint.MaxValue);
    }
}
