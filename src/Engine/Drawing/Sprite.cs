using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Harborside.Engine;

/// <summary>A part of a texture, with what is needed to place it. All measures have y up.</summary>
/// <param name="texture">The texture, often shared with many other sprites.</param>
/// <param name="rectangle">The part in pixels, counted from the texture's lower left corner.</param>
public sealed class Sprite(Texture texture, Rect rectangle)
{
    private static readonly Vector2[] WholeRectangle = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    private Rect? _bounds;
    private SpriteCorner[]? _mesh;
    private Vector2[]? _outline;

    public Sprite(Texture texture)
        : this(texture, new Rect(0, 0, texture.Width, texture.Height))
    {
    }

    public Texture Texture { get; } = texture;

    public Rect Rectangle { get; } = rectangle;

    /// <summary>The point that stands at the object's position: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    public float PixelsPerUnit { get; init; } = 1;

    /// <summary>The edges that keep their width, in pixels, when the sprite is stretched.</summary>
    public Insets Border { get; init; }

    /// <summary>The same thing drawn from its other side: it takes the place of this one where that would be shown mirrored.</summary>
    public Sprite? Mirrored { get; set; }

    /// <summary>Width and height in units of the world.</summary>
    public Vector2 Size => Bounds.Size;

    /// <summary>The rectangle around the pivot in units of the world.</summary>
    public Rect Bounds => _bounds ??=
        Rect.Between(-Pivot * Rectangle.Size / PixelsPerUnit, (Vector2.One - Pivot) * Rectangle.Size / PixelsPerUnit);

    /// <summary>The rectangle as shares of the texture, as <see cref="Vertex.Uv"/> wants them.</summary>
    public Rect Uv { get; } = new(
        rectangle.X / texture.Width, rectangle.Y / texture.Height, rectangle.Width / texture.Width, rectangle.Height / texture.Height);

    /// <summary>Whether it shows all of its texture.</summary>
    internal bool IsWhole => Rectangle.Size == new Vector2(Texture.Width, Texture.Height);

    /// <summary>What can be seen of it, cut into pieces of four corners each, as a <see cref="DrawList"/> takes them.</summary>
    public ReadOnlySpan<SpriteCorner> Mesh
    {
        get
        {
            // The outline is only known when the picture has come from its file.
            if (_mesh == null || _outline != Texture.Outline)
                CutMesh(_outline = Texture.Outline);
            return _mesh;
        }
    }

    [MemberNotNull(nameof(_mesh))]
    private void CutMesh(Vector2[]? outline)
    {
        if (outline == null || !IsWhole)
            outline = WholeRectangle;
        _mesh = new SpriteCorner[(outline.Length - 1) / 2 * 4];
        for (var corner = 0; corner < _mesh.Length; corner++)
        {
            var (piece, step) = (corner / 4, corner % 4);
            var place = outline[step == 0 ? 0 : Math.Min((piece * 2) + step, outline.Length - 1)];
            _mesh[corner] = new SpriteCorner(place, Uv.Min + (place * Uv.Size));
        }
    }
}

/// <summary>A corner of a sprite's mesh: its place in shares of the sprite's rectangle, and what the texture shows there.</summary>
public readonly record struct SpriteCorner(Vector2 Place, Vector2 Uv);
