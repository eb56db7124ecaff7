namespace Harborside.Studio;

internal static class Memoization
{
    [ThreadStatic]
    private static (object? Build, object? Built) _last;

    /// <summary>
    /// Caches the last result on each thread. A mesh, its shadow and its other directions are rendered one after the other, and building
    /// the mesh takes much longer than rendering it.
    /// </summary>
    public static Func<T> Remembered<T>(this Func<T> build) where T : class => () =>
    {
        if (!ReferenceEquals(_last.Build, build))
            _last = (build, build());
        return (T)_last.Built!;
    };
}
