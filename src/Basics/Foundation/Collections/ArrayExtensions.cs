namespace TessLinq;

public static class ArrayExtensions
{
    /// <summary>
    /// The elements of the first array, followed by those of the second that equal none of them. Repeated elements within an array stay.
    /// </summary>
    public static T[] Union<T>(this T[] first, T[] second, Func<T, T, bool> comparer) =>
        [.. first, .. second.Where(added => !first.Any(element => comparer(element, added)))];
}
