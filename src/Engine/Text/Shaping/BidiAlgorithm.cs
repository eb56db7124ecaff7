namespace Harborside.Engine;

/// <summary>
/// The Unicode bidirectional algorithm of the ICU library. It gives every letter a level: even levels are read from left to right, odd ones
/// from right to left. A higher level is a run inside a lower one.
/// </summary>
internal static unsafe class BidiAlgorithm
{
    // ICU's object remembers its text, so only one thread at a time may use it.
    private static readonly Lock Gate = new();
    private static readonly delegate* unmanaged[Cdecl]<void*, char*, int, byte, byte*, int*, void> SetText;
    private static readonly delegate* unmanaged[Cdecl]<void*, int*, byte*> GetLevels;
    private static readonly void* Bidi;

    static BidiAlgorithm()
    {
        if (!IcuLibrary.TryFind("ubidi_open", out var open) || !IcuLibrary.TryFind("ubidi_setPara", out var setText)
            || !IcuLibrary.TryFind("ubidi_getLevels", out var getLevels))
            return;
        SetText = (delegate* unmanaged[Cdecl]<void*, char*, int, byte, byte*, int*, void>)setText;
        GetLevels = (delegate* unmanaged[Cdecl]<void*, int*, byte*>)getLevels;
        Bidi = ((delegate* unmanaged[Cdecl]<void*>)open)();
    }

    public static void Resolve(ReadOnlySpan<char> text, bool isRightToLeft, Span<byte> levels)
    {
        if (Bidi == null || !TryResolve(text, isRightToLeft, levels))
            Guess(text, isRightToLeft, levels);
    }

    private static bool TryResolve(ReadOnlySpan<char> text, bool isRightToLeft, Span<byte> levels)
    {
        lock (Gate)
        {
            fixed (char* letters = text)
            {
                var error = 0;
                SetText(Bidi, letters, text.Length, isRightToLeft ? (byte)1 : (byte)0, null, &error);
                var found = GetLevels(Bidi, &error);
                if (found == null)
                    return false;
                new ReadOnlySpan<byte>(found, text.Length).CopyTo(levels);
                return true;
            }
        }
    }

    /// <summary>Used without ICU. The text can be read then, but some signs are on the wrong side of a space.</summary>
    private static void Guess(ReadOnlySpan<char> text, bool isRightToLeft, Span<byte> levels)
    {
        for (var index = 0; index < text.Length; index++)
            levels[index] = text[index] is >= '\u0590' and <= '\u08FF' ? (byte)1 : isRightToLeft ? (byte)2 : (byte)0;
    }
}
