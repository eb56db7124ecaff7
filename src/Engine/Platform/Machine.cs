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

/// <summary>Facts about the computer that the game runs on, and control over the memory that it takes.</summary>
public static partial class Machine
{
    // Options of the C library's allocator: M_TRIM_THRESHOLD, M_MMAP_THRESHOLD, M_MMAP_MAX and M_ARENA_MAX.
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int MaxMappings = -4;
    private const int MaxArenas = -8;

    // PR_SET_THP_DISABLE of Linux.
    private const int DisableHugePages = 41;

    // MADV_HUGEPAGE of Linux.
    private const int UseHugePages = 14;

    private const int DefaultTrimThreshold = 1 << 25;

    private const int PageSize = 4096;
    private const int HugePageSize = 1 << 21;

    // In bytes: an array that .NET stores among the large objects, and the part of the heap that may use huge pages.
    private const int LargeObjectBytes = 100_000;
    private const int HeapBytes = 1 << 30;

    private const int DrawingBlocks = 150;
    private const int DrawingBlockBytes = 1 << 16;

    // More threads don't clear memory faster.
    private const int PrefaultThreads = 4;

    // All other objects are behind this address, because .NET has reserved a much larger range for them than they ever take.
    private static readonly nint HeapStart = FindHeapStart();

    public static DeviceType Type => DeviceType.Desktop;

    public static string Model => OperatingSystem.IsMacOS() ? "Mac" : "PC";

    /// <summary>"Windows", "Linux" or "macOS".</summary>
    public static string Platform => SDL_GetPlatform() ?? "";

    /// <summary>Name and version of the operating system.</summary>
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>
    /// A unique id of this computer, which doesn't depend on its name. The system keeps it secret, so only pass on a checksum of it.
    /// </summary>
    public static string Id => ReadId() is { Length: > 0 } id ? id : Environment.MachineName;

    public static string Processor => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>Whether text can be drawn, with the fonts that come with the game or with others.</summary>
    public static bool HasFonts =>
        Directory.Exists(Path.Combine(AppContext.BaseDirectory, "fonts")) || SKFontManager.Default.FontFamilyCount > 0;

    /// <summary>The file that starts this program; null if it was started with the command "dotnet".</summary>
    public static string? Program =>
        Environment.ProcessPath is { } program && Path.GetFileNameWithoutExtension(program) != "dotnet" ? program : null;

    /// <summary>In megabytes.</summary>
    public static int Memory => SDL_GetSystemRAM();

    /// <summary>Whether all running programs together have nearly used up the memory, according to the last garbage collection.</summary>
    public static bool IsMemoryShort => GC.GetGCMemoryInfo() is { Index: > 0 } info && info.MemoryLoadBytes >= info.HighMemoryLoadThresholdBytes;

    /// <summary>The player's preferred language, as a code of two or three letters; empty if the system doesn't tell.</summary>
    public static unsafe string Language
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
        }
    }

    /// <summary>
    /// Returns large blocks of memory to the system as soon as they are free, because decoding a picture needs one only for a moment. Small
    /// blocks are kept for the next frame: a software renderer would otherwise spend half of its time on requesting them again.
    /// </summary>
    internal static void KeepMemoryLow()
    {
        SetMemory(TrimThreshold, DefaultTrimThreshold);
        SetMemory(MapThreshold, 1 << 18);
        SetMemory(MaxArenas, 2);
    }

    /// <summary>
    /// Lets Linux provide memory in huge pages, which makes allocating textures many times faster. The allocator only asks for them if the
    /// environment variable GLIBC_TUNABLES contains glibc.malloc.hugetlb=1, as scripts/prepare sets it. Small blocks would waste much memory
    /// in them, so <see cref="ReturnMemory"/> ends this.
    /// </summary>
    internal static void EnableHugePages() => SetHugePages(isAllowed: true);

    /// <summary>
    /// The same for the memory of new .NET objects. The first write to each page takes time: with small pages, half of the time that is
    /// needed to create the views of a full town.
    /// </summary>
    internal static void EnableHugePagesForHeap()
    {
        EnableHugePages();
        if (OperatingSystem.IsLinux())
            _ = madvise(HeapStart, HeapBytes, UseHugePages);
    }

    /// <summary>
    /// Prepares a large block of memory on other threads, so that this thread gets it at once in <see cref="UsePrefaultedMemory"/>.
    /// Otherwise, the system may need a tenth of a second to find and clear it, and opening a full town from the title screen takes a third
    /// longer.
    /// </summary>
    internal static unsafe Task PrefaultMemory(long bytes)
    {
        var block = nint.Zero;
        UsePrefaultedMemory(() => block = (nint)NativeMemory.Alloc((nuint)bytes));
        SetMemory(TrimThreshold, int.MaxValue);
        var part = bytes / PrefaultThreads;
        return Task.WhenAll(Enumerable.Range(0, PrefaultThreads).Select(index => Task.Run(() => Touch(block + (nint)(index * part), part))))
            .ContinueWith(_ => NativeMemory.Free((void*)block), TaskScheduler.Default);
    }

    /// <summary>
    /// Prepares the small blocks of memory that a software renderer needs to draw a whole town. Otherwise, the first frame that shows a
    /// town waits for them, and takes longest.
    /// </summary>
    internal static unsafe void PrefaultDrawingMemory()
    {
        // The allocator keeps freed blocks for the thread that has allocated them, whichever thread frees them.
        var blocks = new nint[DrawingBlocks];
        foreach (ref var block in blocks.AsSpan())
            block = (nint)NativeMemory.Alloc(DrawingBlockBytes);
        Task.Run(() =>
        {
            foreach (var block in blocks)
                Touch(block, DrawingBlockBytes);
            foreach (var block in blocks)
                NativeMemory.Free((void*)block);
        });
    }

    /// <summary>Lets large allocations use memory that the program already has.</summary>
    internal static void UsePrefaultedMemory(Action allocate)
    {
        SetHugePages(isAllowed: true);
        SetMemory(MaxMappings, 0);
        allocate();
        SetMemory(MaxMappings, ushort.MaxValue);
        SetMemory(TrimThreshold, DefaultTrimThreshold);
    }

    /// <summary>
    /// Returns free memory between blocks that are in use to the system. Decoding pictures on many threads leaves much of it.
    /// </summary>
    internal static void ReturnMemory()
    {
        SetHugePages(isAllowed: false);
        SetMemory(TrimThreshold, DefaultTrimThreshold);
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = malloc_trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries don't have this function.
        }
    }

    // .NET keeps large objects in a separate area, which may come first.
    private static unsafe nint FindHeapStart()
    {
        fixed (byte* small = new byte[1], large = new byte[LargeObjectBytes])
            return Math.Min((nint)small, (nint)large) & -HugePageSize;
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

    private static unsafe void Touch(nint block, long bytes)
    {
        for (var offset = 0L; offset < bytes; offset += PageSize)
            ((byte*)block)[offset] = 0;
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
            // Other C libraries don't have this function.
        }
    }

    private static void SetHugePages(bool isAllowed)
    {
        if (OperatingSystem.IsLinux())
            _ = prctl(DisableHugePages, isAllowed ? 0 : 1, 0, 0, 0);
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
