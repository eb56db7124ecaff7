namespace Harborside.Engine;

/// <summary>Finds words in scripts that are written without spaces, with the dictionaries of the ICU library.</summary>
internal static unsafe class DictionaryBreaks
{
    private const int LineBreaks = 2;

    // The iterator remembers its text, so only one thread at a time may use it.
    private static readonly Lock Gate = new();
    private static readonly delegate* unmanaged[Cdecl]<void*, char*, int, int*, void> SetText;
    private static readonly delegate* unmanaged[Cdecl]<void*, int> Next;
    private static readonly void* Iterator;

    static DictionaryBreaks()
    {
        if (!IcuLibrary.TryFind("ubrk_open", out var open) || !IcuLibrary.TryFind("ubrk_setText", out var setText)
            || !IcuLibrary.TryFind("ubrk_next", out var next))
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
}
