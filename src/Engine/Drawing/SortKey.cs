namespace Harborside.Engine;

/// <summary>The main drawing order: later layers cover earlier ones.</summary>
public enum SortingLayer : byte
{
    Background,
    Roads,
    Shadows,

    /// <summary>Shadows of everything that moves. The layers below change rarely.</summary>
    MovingShadows,
    GridObjects,
    BuildingPreview,
    Weather,
    Icons,
    Interface,
}

/// <summary>
/// A position in the drawing order, from back to front: by layer, then by order, then by depth, with the greatest depth at the back. Meshes
/// with equal keys keep the order in which they were added.
/// </summary>
public readonly record struct SortKey : IComparable<SortKey>
{
    public SortKey(SortingLayer layer, int order = 0, float depth = 0)
    {
        var bits = BitConverter.SingleToUInt32Bits(0 - depth);
        var rising = (bits & 0x80000000) != 0 ? ~bits : bits | 0x80000000;
        var clamped = (ulong)(Math.Clamp(order, -0x800000, 0x7FFFFF) + 0x800000);
        Value = ((ulong)layer << 56) | (clamped << 32) | rising;
    }

    internal ulong Value { get; }

    public int CompareTo(SortKey other) => Value.CompareTo(other.Value);
}
