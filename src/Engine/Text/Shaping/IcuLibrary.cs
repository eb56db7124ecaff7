using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>The ICU library of the system. .NET uses it for its culture data, but doesn't offer all of its functions.</summary>
internal static class IcuLibrary
{
    private const int NewestVersion = 99;
    private const int OldestVersion = 50;

    private static readonly nint Library;
    private static readonly string Suffix;

    static IcuLibrary() => TryLoad(out Library, out Suffix);

    /// <summary>Returns false if the system has no ICU.</summary>
    public static bool TryFind(string function, out nint address)
    {
        address = 0;
        return Library != 0 && NativeLibrary.TryGetExport(Library, function + Suffix, out address);
    }

    private static bool TryLoad(out nint library, out string suffix)
    {
        suffix = "";
        if (OperatingSystem.IsWindows())
            return NativeLibrary.TryLoad("icu.dll", out library) || NativeLibrary.TryLoad("icuuc.dll", out library);
        if (OperatingSystem.IsMacOS())
            return NativeLibrary.TryLoad("/usr/lib/libicucore.dylib", out library);
        for (var version = NewestVersion; version >= OldestVersion; version--)
        {
            suffix = $"_{version}";
            if (NativeLibrary.TryLoad($"libicuuc.so.{version}", out library))
                return true;
        }
        library = 0;
        return false;
    }
}
