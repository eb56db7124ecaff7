namespace Harborside.Engine;

/// <summary>What fills the window with all that lies behind it, out of focus, and leaves nothing else of it to be seen.</summary>
public sealed partial class DrawList
{
    /// <summary>The number of the front-most mesh that does so; negative where there is none.</summary>
    internal int FindPane(in Sight sight)
    {
        for (var index = _showsWhatIsBehind ? _entryCount - 1 : -1; index >= 0; index--)
        {
            ref readonly var entry = ref _entries[_order[index].Value];
            if (_looks[entry.Look] is { ShowsWhatIsBehind: true, Clip: null } && IsPane(GetVertices(entry), sight))
                return index;
        }
        return -1;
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
