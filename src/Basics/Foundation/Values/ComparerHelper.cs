namespace Harborside.Game.Foundation;

/// <summary>For orders that depend on several properties.</summary>
public static class ComparerHelper
{
    /// <summary>The first result that isn't 0: later comparers only decide between elements that are equal for the earlier ones.</summary>
    public static int Compare<T>(T x, T y, IReadOnlyList<Comparison<T>> comparers)
    {
        for (var index = 0; index < comparers.Count; index++)
        {
            if (comparers[index](x, y) is not 0 and var order)
                return order;
        }
        return 0;
    }

    /// <summary>Puts null last.</summary>
    public static int CompareNull<T>(T? x, T? y) => (x is null).CompareTo(y is null);
}
