using System.Runtime.InteropServices;
using Microsoft.Win32;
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
    // M_TRIM_THRESHOLD, M_MMAP_THRESHOLD, M_MMAP_MAX and M_ARENA_MAX of the C library.
    private const int SpareMemory = -1;
    private const int LargeMemory = -3;
    private const int SeparatePieces = -4;
    private const int Pools = -8;

    // PR_SET_THP_DISABLE of Linux.
    private const int DisableLargePages = 41;

    // MADV_HUGEPAGE of Linux.
    private const int InLargePages = 14;

    private const int UsualSpareMemory = 1 << 25;

    private const int SmallPage = 4096;
    private const int LargePage = 1 << 21;

    // In bytes.
    private const int LargeObject = 100_000;
    private const int MostObjects = 1 << 30;

    private const int PiecesToDraw = 150;
    private const int BytesOfPiece = 1 << 16;

    // So many cores clear memory as fast as it can be had.
    private const int Finders = 4;

    // All others come to lie behind it: .NET has set aside much more for them than they ever take.
    private static readonly nint FirstObject = FindFirstObject();

    public static DeviceType Type => DeviceType.Desktop;

    public static string Model => OperatingSystem.IsMacOS() ? "Mac" : "PC";

    /// <summary>"Windows", "Linux" or "macOS".</summary>
    public static string Platform => SDL_GetPlatform() ?? "";

    /// <summary>The system with its version.</summary>
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>What tells this computer from all others, whatever it is called. It is a secret of the system: pass on no more than a checksum.</summary>
    public static string Id => ReadId() is { Length: > 0 } id ? id : Environment.MachineName;

    public static string Processor => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>Whether anything can be written: with the fonts that come with the game, or with others.</summary>
    public static bool HasFonts =>
        Directory.Exists(Path.Combine(AppContext.BaseDirectory, "fonts")) || SKFontManager.Default.FontFamilyCount > 0;

    /// <summary>The file that starts this program; none when somebody starts its library by hand.</summary>
    public static string? Program =>
        Environment.ProcessPath is { } program && Path.GetFileNameWithoutExtension(program) != "dotnet" ? program : null;

    /// <summary>In megabytes.</summary>
    public static int Memory => SDL_GetSystemRAM();

    /// <summary>Whether all programs together have nearly used it up, as far as this one has noticed.</summary>
    public static bool IsMemoryShort => GC.GetGCMemoryInfo() is { Index: > 0 } info && info.MemoryLoadBytes >= info.HighMemoryLoadThresholdBytes;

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
        SetMemory(SpareMemory, UsualSpareMemory);
        SetMemory(LargeMemory, 1 << 18);
        SetMemory(Pools, 2);
    }

    /// <summary>
    /// Lets the system hand out memory in large pages, where the program was started so that it may: textures come many times faster. Small
    /// pieces would waste much of it, so that ends when memory is returned.
    /// </summary>
    internal static void ExpectLargePieces() => SetLargePages(isAllowed: true);

    /// <summary>
    /// The same for the memory in which new objects lie. Each page has to be waited for when it is first written to: in small ones that takes half of
    /// the time in which the views of a full town are made.
    /// </summary>
    internal static void ExpectManyObjects()
    {
        ExpectLargePieces();
        if (OperatingSystem.IsLinux())
            _ = madvise(FirstObject, MostObjects, InLargePages);
    }

    /// <summary>
    /// Sees that a large piece of memory is there at once when this thread asks for it within <see cref="UseFoundMemory"/>. A system may need a
    /// tenth of a second to find and clear it; other cores wait for that. Without this the way from the title into a full town takes a third longer.
    /// </summary>
    internal static unsafe Task FindMemory(long bytes)
    {
        var piece = nint.Zero;
        UseFoundMemory(() => piece = (nint)NativeMemory.Alloc((nuint)bytes));
        SetMemory(SpareMemory, int.MaxValue);
        var share = bytes / Finders;
        return Task.WhenAll(Enumerable.Range(0, Finders).Select(number => Task.Run(() => Touch(piece + (nint)(number * share), share))))
            .ContinueWith(_ => NativeMemory.Free((void*)piece), TaskScheduler.Default);
    }

    /// <summary>
    /// Sees that the small pieces of memory are there which a card in software asks for when it draws a whole town. Otherwise the first frame in
    /// which one is seen waits for them, and is the longest.
    /// </summary>
    internal static unsafe void FindMemoryToDraw()
    {
        // What this thread asked for comes back to it, whoever gives it free.
        var pieces = new nint[PiecesToDraw];
        foreach (ref var piece in pieces.AsSpan())
            piece = (nint)NativeMemory.Alloc(BytesOfPiece);
        Task.Run(() =>
        {
            foreach (var piece in pieces)
                Touch(piece, BytesOfPiece);
            foreach (var piece in pieces)
                NativeMemory.Free((void*)piece);
        });
    }

    /// <summary>Lets large pieces come from memory that the program has already.</summary>
    internal static void UseFoundMemory(Action allocate)
    {
        SetLargePages(isAllowed: true);
        SetMemory(SeparatePieces, 0);
        allocate();
        SetMemory(SeparatePieces, ushort.MaxValue);
        SetMemory(SpareMemory, UsualSpareMemory);
    }

    /// <summary>Gives back what is free between pieces of memory that are in use. Pictures that were decoded on many cores leave much of that.</summary>
    internal static void ReturnMemory()
    {
        SetLargePages(isAllowed: false);
        SetMemory(SpareMemory, UsualSpareMemory);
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

    // Large ones have a place of their own.
    private static unsafe nint FindFirstObject()
    {
        fixed (byte* small = new byte[1], large = new byte[LargeObject])
            return Math.Min((nint)small, (nint)large) & -LargePage;
    }

    private static string? ReadId()
    {
        const string linuxId = "/etc/machine-id";
        if (OperatingSystem.IsWindows())
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography", "MachineGuid", null)?.ToString();
        if (!OperatingSystem.IsMacOS())
            return File.Exists(linuxId) ? File.ReadAllText(linuxId).Trim() : null;
        var id = new byte[16];
        return gethostuuid(id, new nint[2]) == 0 ? Convert.ToHexString(id) : null;
    }

    private static unsafe void Touch(nint piece, long bytes)
    {
        for (var place = 0L; place < bytes; place += SmallPage)
            ((byte*)piece)[place] = 0;
    }

    private static void SetMemory(int option, int value)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = mallopt(option, value);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries do so by themselves.
        }
    }

    private static void SetLargePages(bool isAllowed)
    {
        if (OperatingSystem.IsLinux())
            _ = prctl(DisableLargePages, isAllowed ? 0 : 1, 0, 0, 0);
    }

    [LibraryImport("libc")]
    private static partial int gethostuuid(byte[] id, nint[] longestWait);

    [LibraryImport("libc")]
    private static partial int prctl(int option, nint value, nint a, nint b, nint c);

    [LibraryImport("libc")]
    private static partial int madvise(nint start, nint bytes, int advice);

    [LibraryImport("libc")]
    private static partial int mallopt(int name, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint spare);
}
