using System.Numerics;
using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// A corner of a mesh. <paramref name="Uv"/> is (0, 0) in the lower left corner of the texture and (1, 1) in the upper right one. The
/// colour comes from <see cref="Colour.ToRgba"/>.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector3 Position, Vector2 Uv, uint Colour)
{
    public Vertex(Vector2 position, Vector2 uv, uint colour)
        : this(new Vector3(position, 0), uv, colour)
    {
    }

    /// <summary>The layer of the array texture that contains the picture.</summary>
    internal float Layer { get; set; }
}
