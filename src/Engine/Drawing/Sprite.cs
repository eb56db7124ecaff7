using System.Numerics;

namespace Harborside.Engine;

/// <summary>A part of a texture, with the values that are needed to draw it. In all of them, y points up.</summary>
/// <param name="texture">The texture, often shared with many other sprites.</param>
/// <param name="rectangle">The part in pixels, counted from the texture's lower left corner.</param>
public sealed class Sprite(Texture texture, Rect rectangle)
{
    private const int NumbersOfStrip = 6;

    private Rect? _bounds;
    private SpriteCorner[]? _wholeMesh;
    private SpriteCorner[]? _mesh;
    private SpriteCorner[]? _meshBesideCaster;

    public Sprite(Texture texture)
        : this(texture, new Rect(0, 0, texture.Width, texture.Height))
    {
    }

    public Texture Texture { get; } = texture;

    public Rect Rectangle { get; } = rectangle;

    /// <summary>
    /// The point of the sprite that is at the object's position: (0, 0) is the lower left corner, (1, 1) the upper right one.
    /// </summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    public float PixelsPerUnit { get; init; } = 1;

    /// <summary>Widths in pixels of the edges that an <see cref="Image"/> doesn't stretch with the sprite. Asset packs can contain them.</summary>
    public Insets Border { get; init; }

    /// <summary>The same object drawn from its other side. It is shown wherever this sprite would be mirrored.</summary>
    public Sprite? Mirrored { get; set; }

    /// <summary>Width and height in world units.</summary>
    public Vector2 Size => Bounds.Size;

    /// <summary>The rectangle around the pivot, in world units.</summary>
    public Rect Bounds => _bounds ??=
        Rect.Between(-Pivot * Rectangle.Size / PixelsPerUnit, (Vector2.One - Pivot) * Rectangle.Size / PixelsPerUnit);

    /// <summary>The rectangle in fractions of the texture's size, like <see cref="Vertex.Uv"/>.</summary>
    public Rect Uv { get; } = new(
        rectangle.X / texture.Width, rectangle.Y / texture.Height, rectangle.Width / texture.Width, rectangle.Height / texture.Height);

    /// <summary>Whether the sprite contains the whole texture.</summary>
    internal bool IsWhole => Rectangle.Size == new Vector2(Texture.Width, Texture.Height);

    /// <summary>The visible part, see <see cref="PackedPicture.VisibleStrips"/>.</summary>
    internal IReadOnlyList<float> VisibleStrips { get; init; } = [];

    /// <summary>If this is a shadow: the sprite of the object that casts it.</summary>
    internal Sprite? Caster { get; init; }

    /// <summary>The visible part of a shadow while its <see cref="Caster"/> is drawn over it.</summary>
    internal IReadOnlyList<float> VisibleStripsBesideCaster { get; init; } = [];

    /// <summary>The whole rectangle as a mesh for a <see cref="DrawList"/>.</summary>
    internal SpriteCorner[] WholeMesh => _wholeMesh ??= CreateMesh([]);

    /// <summary>The visible part as a mesh of some quads, which meet without a seam unless the sprite is rotated.</summary>
    internal SpriteCorner[] Mesh => _mesh ??= CreateMesh(VisibleStrips);

    internal SpriteCorner[] VisibleMeshBesideCaster => _meshBesideCaster ??= CreateMesh(VisibleStripsBesideCaster);

    private SpriteCorner[] CreateMesh(IReadOnlyList<float> strips)
    {
        if (strips.Count < NumbersOfStrip)
            strips = [0, Rectangle.Height, 0, Rectangle.Width, 0, Rectangle.Width];
        var corners = new SpriteCorner[strips.Count / NumbersOfStrip * 4];
        for (var (corner, number) = (0, 0); corner < corners.Length; (corner, number) = (corner + 4, number + NumbersOfStrip))
        {
            var (foot, top) = (strips[number], strips[number + 1]);
            corners[corner] = CreateCorner(strips[number + 2], foot);
            corners[corner + 1] = CreateCorner(strips[number + 4], top);
            corners[corner + 2] = CreateCorner(strips[number + 5], top);
            corners[corner + 3] = CreateCorner(strips[number + 3], foot);
        }
        return corners;
    }

    private SpriteCorner CreateCorner(float x, float y)
    {
        var fraction = new Vector2(x, y) / Rectangle.Size;
        return new SpriteCorner(fraction, Uv.Min + (fraction * Uv.Size));
    }
}

/// <summary>A corner of a sprite's mesh: its position as a fraction of the sprite's rectangle, and its texture coordinates.</summary>
internal readonly record struct SpriteCorner(Vector2 Place, Vector2 Uv);
