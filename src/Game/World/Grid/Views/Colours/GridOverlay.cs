using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Draws the colours of an island's tiles: exactly while the player builds or has hidden the buildings, at other times faintly and with soft
/// edges.
/// </summary>
public sealed class GridOverlay : Component
{
    /// <summary>The sorting order of the colours: above the ground.</summary>
    public const int Order = 2;

    // Each pixel of the texture is the colour of a tile. It is drawn somewhat paler, so that the ground stays visible. Thin lines between the
    // tiles darken the ground, because bright colours hardly show on sand and snow. The lines fade out when the camera is far away.
    private static readonly Shader Shader = new("Tiles", """
        uniform vec4 _Look;
        vec4 paint()
        {
            vec2 size = vec2(textureSize(picture, 0).xy);
            vec2 place = texel.xy * size;
            vec2 spot = _Look.g > 0.0 ? place : floor(place) + 0.5;
            vec4 seen = texture(picture, vec3(spot / size, texel.z));
            float brightness = max(seen.r, max(seen.g, seen.b));
            vec2 pixel = fwidth(place);
            vec2 joint = smoothstep(0.5 - 1.6 * pixel, vec2(0.5), abs(fract(place) - 0.5));
            float line = 0.35 * brightness * max(joint.x, joint.y) * (1.0 - smoothstep(0.03, 0.1, max(pixel.x, pixel.y)));
            seen *= 0.8;
            return _Look.r * vec4(seen.rgb * (1.0 - line), seen.a + (1.0 - seen.a) * line);
        }
        """);

    private static readonly Material Building = CreateMaterial(strength: 1, isSoft: false), Quiet = CreateMaterial(strength: 0.35f, isSoft: true);

    private readonly Colour[,] _tiles;
    private readonly Texture _colours;
    private readonly MeshRenderer _renderer;
    private readonly Func<bool> _isBuilding;

    public GridOverlay(SceneObject parent, GridSize size, Func<bool> isBuilding)
    {
        _tiles = new Colour[size.U, size.V];
        _colours = new Texture(size.U, size.V);
        _isBuilding = isBuilding;
        _renderer = parent.Add(new MeshRenderer { SortingLayer = SortingLayer.Background, SortingOrder = Order, Texture = _colours });
        _renderer.SetMesh([CreateCorner(0, 0, size), CreateCorner(1, 0, size), CreateCorner(1, 1, size), CreateCorner(0, 1, size)]);
        parent.Add(this);
    }

    /// <summary>Whether the colours stay as they are.</summary>
    public bool IsReadOnly { get; init; }

    public void SetVisible(bool isVisible) => _renderer.IsEnabled = isVisible;

    public Colour GetColor(GridIndex index) => _tiles[index.U, index.V];

    /// <summary>Sets the colour of a tile. All changes of a frame are uploaded to the GPU together.</summary>
    public void SetColor(GridIndex index, Colour colour)
    {
        if (IsReadOnly || _tiles[index.U, index.V] == colour)
            return;
        _tiles[index.U, index.V] = colour;
        _colours.Pixels[index.U + (index.V * _colours.Width)] =
            new Colour(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A).ToRgba();
        _colours.Change(index.U, index.V, 1, 1);
    }

    protected override void OnLateUpdate() => _renderer.Material = _isBuilding() || IsometricGridView.TilesHidden ? Building : Quiet;

    protected override void OnDestroyed() => _colours.Dispose();

    /// <param name="isSoft">Whether the colours of neighbouring tiles fade into each other.</param>
    private static Material CreateMaterial(float strength, bool isSoft)
    {
        var material = new Material(Shader);
        material.Set("_Look", new Colour(strength, isSoft ? 1 : 0, 0));
        return material;
    }

    private static Vertex CreateCorner(int u, int v, GridSize size) => new(
        IsometricGridView.GridPointToLocalPosition(new GridPoint((u * size.U) - 1, (v * size.V) - 1)), new Vector2(u, 1 - v), uint.MaxValue);
}
