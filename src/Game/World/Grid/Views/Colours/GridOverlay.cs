using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Game.World;

/// <summary>Draws a transparent colour on each tile of an island.</summary>
public sealed class GridOverlay : Component
{
    /// <summary>The sorting order of the colours: above the ground.</summary>
    public const int Order = 2;

    // The mesh consists of squares with this many tiles per side, and leaves out those without a coloured tile. In a full town, few tiles
    // have a colour.
    private const int TilesInSquare = 2;

    // Each pixel of the texture is the colour of a tile. It is drawn somewhat paler, so that the ground stays visible. Thin lines between the
    // tiles darken the ground, because bright colours hardly show on sand and snow. The lines fade out when the camera is far away.
    private static readonly Shader Tiles = new("Tiles", """
        uniform vec4 _Size;
        vec4 paint()
        {
            vec2 place = texel.xy * _Size.rg;
            vec4 seen = texture(picture, vec3((floor(place) + 0.5) / _Size.rg, texel.z));
            float brightness = max(seen.r, max(seen.g, seen.b));
            vec2 pixel = fwidth(place);
            vec2 joint = smoothstep(0.5 - 1.6 * pixel, vec2(0.5), abs(fract(place) - 0.5));
            float line = 0.22 * (brightness + seen.a) * max(joint.x, joint.y) * clamp(1.4 - 12.0 * max(pixel.x, pixel.y), 0.0, 1.0);
            seen *= 0.8;
            return vec4(seen.rgb * (1.0 - line), seen.a + (1.0 - seen.a) * line);
        }
        """);

    private readonly Texture _colours;
    private readonly MeshRenderer _renderer = new() { SortingLayer = SortingLayer.Background, SortingOrder = Order, Material = new Material(Tiles) };
    private readonly List<Vertex> _squares = [];
    private bool _hasChanged;

    public GridOverlay(SceneObject parent, GridSize size)
    {
        _colours = new Texture(size.U, size.V);
        _renderer.Material.Set("_Size", new Colour(size.U, size.V, 0));
        _renderer.Texture = _colours;
        parent.Add(_renderer);
        parent.Add(this);
    }

    /// <summary>Sets the colour of a tile. All changes of a frame are uploaded to the GPU together.</summary>
    public void SetColor(GridIndex index, Colour colour)
    {
        ref var pixel = ref _colours.Pixels[index.U + (index.V * _colours.Width)];
        var value = new Colour(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A).ToRgba();
        if (pixel == value)
            return;
        pixel = value;
        _colours.Change(index.U, index.V, 1, 1);
        _hasChanged = true;
    }

    protected override void OnLateUpdate()
    {
        if (!_hasChanged)
            return;
        _hasChanged = false;
        _squares.Clear();
        for (var v = 0; v < _colours.Height; v += TilesInSquare)
        {
            for (var u = 0; u < _colours.Width; u += TilesInSquare)
                AddSquare(u, v, Math.Min(u + TilesInSquare, _colours.Width), Math.Min(v + TilesInSquare, _colours.Height));
        }
        _renderer.SetMesh(CollectionsMarshal.AsSpan(_squares));
    }

    protected override void OnDestroyed() => _colours.Dispose();

    private void AddSquare(int left, int top, int right, int bottom)
    {
        var isClear = true;
        for (var v = top; v < bottom; v++)
            isClear &= !_colours.Pixels[((v * _colours.Width) + left)..((v * _colours.Width) + right)].ContainsAnyExcept(0u);
        if (!isClear)
            _squares.AddRange([CreateCorner(left, top), CreateCorner(right, top), CreateCorner(right, bottom), CreateCorner(left, bottom)]);
    }

    private Vertex CreateCorner(int u, int v) => new(
        IsometricProjection.GridPointToLocalPosition(new GridPoint(u - 1, v - 1)),
        new Vector2(u / (float)_colours.Width, 1 - (v / (float)_colours.Height)),
        uint.MaxValue);
}
