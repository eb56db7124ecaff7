using System.Numerics;

namespace Harborside.Engine;

/// <summary>A part of a texture, with what is needed to place it. All measures have y up.</summary>
/// <param name="texture">The texture, often shared with many other sprites.</param>
/// <param name="rectangle">The part in pixels, counted from the texture's lower left corner.</param>
public sealed class Sprite(Texture texture, Rect rectangle)
{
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

    /// <summary>A second picture of the same size for materials that want one.</summary>
    public Texture? SecondaryTexture { get; init; }

    /// <summary>
    /// A convex polygon, counter-clockwise, around all that can be seen, in shares of the rectangle; empty where it is the rectangle.
    /// </summary>
    public Vector2[] Outline { get; init; } = [];

    /// <summary>Width and height in units of the world.</summary>
    public Vector2 Size => Rectangle.Size / PixelsPerUnit;

    /// <summary>The rectangle around the pivot in units of the world.</summary>
    public Rect Bounds => new(-Pivot.X * Size.X, -Pivot.Y * Size.Y, Size.X, Size.Y);

    /// <summary>The rectangle as shares of the texture, as <see cref="Vertex.Uv"/> wants them.</summary>
    public Rect Uv { get; } = new(
        rectangle.X / texture.Width, rectangle.Y / texture.Height, rectangle.Width / texture.Width, rectangle.Height / texture.Height);
}
