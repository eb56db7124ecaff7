namespace Harborside.Engine;

/// <summary>What lies behind and before: later layers cover earlier ones.</summary>
public enum SortingLayer : byte
{
    Background,
    Roads,
    Shadows,

    /// <summary>Shadows of all that moves about. What lies below them hardly ever changes.</summary>
    MovingShadows,
    GridObjects,
    BuildingPreview,
    Weather,
    Icons,
    Interface,
}

/// <summary>
/// A place in the order from back to front: by layer, then order, then depth, the farther first. Equal keys keep the order in which
/// they were added.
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
