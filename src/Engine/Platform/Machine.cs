using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Harborside.Engine;

public enum DeviceType
{
    Unknown = 0,
    Handheld = 1,
    Console = 2,
    Desktop = 3,
}

/// <summary>What the game tells about the computer that it runs on.</summary>
public static partial class Machine
{
    // M_TRIM_THRESHOLD, M_MMAP_THRESHOLD and M_ARENA_MAX of the C library.
    private const int SpareMemory = -1;
    private const int LargeMemory = -3;
    private const int Pools = -8;

    // PR_SET_THP_DISABLE of Linux.
    private const int DisableLargePages = 41;

    private const int SmallPage = 4096;

    // So many cores clear memory as fast as it can be had.
    private const int Finders = 4;

    public static DeviceType Type => DeviceType.Desktop;

    public static string Model => OperatingSystem.IsMacOS() ? "Mac" : "PC";

    /// <summary>"Windows", "Linux" or "macOS".</summary>
    public static string Platform => SDL_GetPlatform() ?? "";

    /// <summary>The system with its version.</summary>
    public static string System => RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>Whether anything can be written: with the fonts that come with the game, or with others.</summary>
    public static bool HasFonts =>
        Directory.Exists(Path.Combine(AppContext.BaseDirectory, "fonts")) || SKFontManager.Default.FontFamilyCount > 0;

    /// <summary>In megabytes.</summary>
    public static int Memory => SDL_GetSystemRAM();

    /// <summary>The language that the player prefers, in two or three letters; empty when the system doesn't tell.</summary>
    public static unsafe string Language
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
        }
    }

    /// <summary>
    /// Lets large pieces of memory go back to the system as soon as they are free, which pictures need for a moment each. Of the small ones
    /// enough stays for a frame: a card in software would ask for them again in each, and spend half of its time on that.
    /// </summary>
    internal static void KeepMemoryLow()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = mallopt(SpareMemory, 1 << 25);
            _ = mallopt(LargeMemory, 1 << 18);
            _ = mallopt(Pools, 2);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries do so by themselves.
        }
    }

    /// <summary>
    /// Lets the system hand out memory in large pages, where the program was started so that it may: textures come many times faster. Small
    /// pieces would waste much of it, so that ends when memory is returned.
    /// </summary>
    internal static void ExpectLargePieces() => SetLargePages(isAllowed: true);

    /// <summary>
    /// Takes a large piece of memory on other cores and gives it back at once. A system that must first find and clear it hands it out
    /// many times faster then, to the thread that needs it soon.
    /// </summary>
    internal static unsafe void FindMemory(long bytes)
    {
        if (!OperatingSystem.IsLinux())
            return;
        ExpectLargePieces();
        var (piece, share) = ((nint)NativeMemory.Alloc((nuint)bytes), bytes / Finders);
        Task.WhenAll(Enumerable.Range(0, Finders).Select(number => Task.Run(() => Touch(piece + (nint)(number * share), share))))
            .ContinueWith(_ => NativeMemory.Free((void*)piece), TaskScheduler.Default);
    }

    /// <summary>Gives back what is free between pieces of memory that are in use. Pictures that were decoded on many cores leave much of that.</summary>
    internal static void ReturnMemory()
    {
        SetLargePages(isAllowed: false);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = malloc_trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // As above.
        }
    }

    private static unsafe void Touch(nint piece, long bytes)
    {
        for (var place = 0L; place < bytes; place += SmallPage)
            ((byte*)piece)[place] = 0;
    }

    private static void SetLargePages(bool isAllowed)
    {
        if (OperatingSystem.IsLinux())
            _ = prctl(DisableLargePages, isAllowed ? 0 : 1, 0, 0, 0);
    }

    [LibraryImport("libc")]
    private static partial int prctl(int option, nint value, nint a, nint b, nint c);

    [LibraryImport("libc")]
    private static partial int mallopt(int name, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint spare);
}
