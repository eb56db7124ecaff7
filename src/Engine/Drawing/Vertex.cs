using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// A corner of a mesh. (0, 0) of <paramref name="Uv"/> is the lower left corner of the texture, (1, 1) the upper right one;
/// the colour comes from <see cref="Colour.ToRgba"/>.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector3 Position, Vector2 Uv, uint Colour)
{
    public Vertex(Vector2 position, Vector2 uv, uint colour)
        : this(new Vector3(position, 0), uv, colour)
    {
    }

    /// <summary>Which layer of the card's texture it takes its picture from; the draw list fills it in.</summary>
    internal float Layer { get; set; }
}
