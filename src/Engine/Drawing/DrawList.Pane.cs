namespace Harborside.Engine;

/// <summary>What fills the window with all that lies behind it, out of focus, and leaves nothing else of it to be seen.</summary>
public sealed partial class DrawList
{
    /// <summary>Whether there is a mesh that shows what lies behind it, filling the window or not.</summary>
    internal bool ShowsWhatIsBehind { get; private set; }

    /// <summary>The number of the mesh that fills the window so; negative where there is none, or more than one that shows what lies behind it.</summary>
    internal int FindPane(in Sight sight)
    {
        var pane = -1;
        for (var index = 0; index < _entryCount; index++)
        {
            ref readonly var entry = ref _entries[_order[index].Value];
            var look = _looks[entry.Look];
            if (!look.ShowsWhatIsBehind)
                continue;
            if (pane >= 0 || look.Clip != null || !IsPane(GetVertices(entry), sight))
                return -1;
            pane = index;
        }
        return pane;
    }

    private static bool IsPane(ReadOnlySpan<Vertex> corners, in Sight sight)
    {
        foreach (ref readonly var corner in corners)
        {
            // That far it is still being drawn over.
            if (corner.Colour >> 24 < 0xFF)
                return false;
        }
        return corners.Length == 4 && FindPlace(corners, sight).Intersect(sight.Viewport) == sight.Viewport;
    }
}
