using System.Runtime.InteropServices;

namespace Harborside.Engine;

/// <summary>
/// Finds words in scripts that are written without spaces, with the dictionaries of the ICU library. .NET uses this library for its culture
/// data, but doesn't offer this function.
/// </summary>
internal static unsafe class DictionaryBreaks
{
    private const int LineBreaks = 2;
    private const int NewestVersion = 99;
    private const int OldestVersion = 50;

    // The iterator remembers its text, so only one thread at a time may use it.
    private static readonly Lock Gate = new();
    private static readonly delegate* unmanaged[Cdecl]<void*, char*, int, int*, void> SetText;
    private static readonly delegate* unmanaged[Cdecl]<void*, int> Next;
    private static readonly void* Iterator;

    static DictionaryBreaks()
    {
        if (!TryLoad(out var library, out var suffix) || !NativeLibrary.TryGetExport(library, "ubrk_open" + suffix, out var open)
            || !NativeLibrary.TryGetExport(library, "ubrk_setText" + suffix, out var setText)
            || !NativeLibrary.TryGetExport(library, "ubrk_next" + suffix, out var next))
            return;
        SetText = (delegate* unmanaged[Cdecl]<void*, char*, int, int*, void>)setText;
        Next = (delegate* unmanaged[Cdecl]<void*, int>)next;
        var error = 0;
        fixed (byte* locale = "th\0"u8)
            Iterator = ((delegate* unmanaged[Cdecl]<int, byte*, char*, int, int*, void*>)open)(LineBreaks, locale, null, 0, &error);
    }

    /// <summary>Marks the letters before which a line may begin. Returns false if the system has no ICU.</summary>
    public static bool TryFind(ReadOnlySpan<char> phrase, Span<bool> mayBegin)
    {
        if (Iterator == null)
            return false;
        lock (Gate)
        {
            fixed (char* text = phrase)
            {
                var error = 0;
                SetText(Iterator, text, phrase.Length, &error);
                for (var next = Next(Iterator); next > 0 && next < phrase.Length; next = Next(Iterator))
                    mayBegin[next] = true;
                return error <= 0;
            }
        }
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
