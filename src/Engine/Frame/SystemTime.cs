using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Harborside.Engine;

/// <summary>
/// The times of this machine. The uptime comes from the system, because that of .NET leaves out the hours in which a laptop sleeps.
/// </summary>
public sealed partial class SystemTime : ITimeSource
{
    // The clocks that continue during sleep: CLOCK_MONOTONIC_RAW on macOS, where CLOCK_MONOTONIC sometimes goes back; CLOCK_BOOTTIME on Linux.
    private static readonly int SleeplessClock = OperatingSystem.IsMacOS() ? 4 : 7;

    public TimeSpan Running => OperatingSystem.IsWindows() ? Stopwatch.GetElapsedTime(0) : Uptime;

    public DateTime UtcNow => DateTime.UtcNow;

    public TimeSpan Uptime
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return TimeSpan.FromMilliseconds(GetTickCount64());
            clock_gettime(SleeplessClock, out var time);
            return new TimeSpan(time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick);
        }
    }

    public string? BootId { get; } = ReadBootId();

    private static string? ReadBootId()
    {
        const string linuxBootId = "/proc/sys/kernel/random/boot_id";
        const string windowsMemory = @"HKEY_LOCAL_MACHINE\SYSTEM\CurrentControlSet\Control\Session Manager\Memory Management\PrefetchParameters";
        if (OperatingSystem.IsWindows())
            return Registry.GetValue(windowsMemory, "BootId", null)?.ToString();
        if (OperatingSystem.IsMacOS())
            return ReadMacBootId();
        return File.Exists(linuxBootId) ? File.ReadAllText(linuxBootId).Trim() : null;
    }

    private static string? ReadMacBootId()
    {
        var text = new byte[64];
        nint length = text.Length;
        return sysctlbyname("kern.bootsessionuuid", text, ref length, 0, 0) == 0 ? Convert.ToHexString(text, 0, (int)length) : null;
    }

    [LibraryImport("kernel32")]
    private static partial long GetTickCount64();

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out TimeSpec time);

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int sysctlbyname(string name, byte[] value, ref nint length, nint newValue, nint newLength);

    private readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);
}
