namespace Harborside.Studio;

internal static class Remembering
{
    [ThreadStatic]
    private static (object? Build, object? Built) _last;

    /// <summary>
    /// Builds again only after something else was built on the same thread. A solid, its shadow and its other sides follow each other,
    /// and sculpting takes far longer than looking at the result.
    /// </summary>
    public static Func<T> Remembered<T>(this Func<T> build) where T : class => () =>
    {
        if (!ReferenceEquals(_last.Build, build))
            _last = (build, build());
        return (T)_last.Built!;
    };
}
