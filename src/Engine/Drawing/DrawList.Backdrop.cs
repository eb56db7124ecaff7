namespace Harborside.Engine;

/// <summary>Finds the quad that fills the window with the blurred backdrop. Nothing behind it has to be drawn sharply.</summary>
public sealed partial class DrawList
{
    /// <summary>Whether any mesh samples the blurred backdrop.</summary>
    internal bool UsesBackdrop { get; private set; }

    /// <summary>
    /// Returns the index of the mesh that fills the window with the blurred backdrop. Negative if there is none, or if several meshes
    /// sample the backdrop.
    /// </summary>
    internal int FindBackdropQuad(in CameraView view)
    {
        var found = -1;
        for (var index = 0; index < _entryCount; index++)
        {
            ref readonly var entry = ref _entries[_order[index].Value];
            var key = _batchKeys[entry.KeyIndex];
            if (!key.UsesBackdrop)
                continue;
            if (found >= 0 || key.Clip != null || !FillsWindow(GetVertices(entry), view))
                return -1;
            found = index;
        }
        return found;
    }

    private static bool FillsWindow(ReadOnlySpan<Vertex> corners, in CameraView view)
    {
        foreach (ref readonly var corner in corners)
        {
            // While the backdrop fades in, the sharp picture behind it is still visible.
            if (corner.Colour >> 24 < 0xFF)
                return false;
        }
        return corners.Length == 4 && FindBounds(corners, view).Intersect(view.Viewport) == view.Viewport;
    }
}
