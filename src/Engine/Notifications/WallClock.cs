using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Harborside.Engine;

/// <summary>
/// Waits for a time of the computer's clock, even if the clock is changed or the machine sleeps meanwhile. The timers of .NET ignore both.
/// </summary>
internal static partial class WallClock
{
    // CLOCK_REALTIME, TFD_CLOEXEC and TFD_TIMER_ABSTIME of Linux.
    private const int RealTime = 0;
    private const int CloseOnExec = 0x80000;
    private const int Absolute = 1;

    // TIMER_ALL_ACCESS of Windows.
    private const int AllAccess = 0x1F0003;

    // If the system has no such timer, the clock is read at this interval.
    private const int MaxSeconds = 60;

    /// <summary>
    /// Returns at the given time, or when it is cancelled. If the system allows it, the program doesn't wake up in between.
    /// </summary>
    public static void Wait(DateTime until, CancellationToken end)
    {
        while (DateTime.UtcNow < until && !end.IsCancellationRequested)
        {
            if (OperatingSystem.IsWindows())
                WaitOnWindows(until, end);
            else if (!OperatingSystem.IsLinux() || !TryWaitOnLinux(until, end))
                end.WaitHandle.WaitOne(TimeSpan.FromSeconds(Math.Clamp((until - DateTime.UtcNow).TotalSeconds, 0, MaxSeconds)));
        }
    }

    private static bool TryWaitOnLinux(DateTime until, CancellationToken end)
    {
        using var timer = new SafeFileHandle(timerfd_create(RealTime, CloseOnExec), ownsHandle: true);
        if (timer.IsInvalid)
            return false;
        Set(until);
        using var ending = end.Register(() => Set(DateTime.UnixEpoch.AddSeconds(1)));
        return read(timer, out _, sizeof(long)) > 0;

        void Set(DateTime time)
        {
            var (seconds, ticks) = Math.DivRem((time - DateTime.UnixEpoch).Ticks, TimeSpan.TicksPerSecond);
            _ = timerfd_settime(timer, Absolute, new TimerTime(0, 0, (nint)seconds, (nint)(ticks * TimeSpan.NanosecondsPerTick)), 0);
        }
    }

    private static void WaitOnWindows(DateTime until, CancellationToken end)
    {
        using var timer = new EventWaitHandle(initialState: false, EventResetMode.ManualReset);
        timer.SafeWaitHandle = new SafeWaitHandle(CreateWaitableTimerExW(0, 0, 1, AllAccess), ownsHandle: true);
        SetWaitableTimer(timer.SafeWaitHandle, until.ToFileTimeUtc(), 0, 0, 0, 0);
        WaitHandle.WaitAny([timer, end.WaitHandle]);
    }

    [LibraryImport("libc")]
    private static partial int timerfd_create(int clock, int flags);

    [LibraryImport("libc")]
    private static partial int timerfd_settime(SafeFileHandle timer, int flags, in TimerTime time, nint old);

    [LibraryImport("libc")]
    private static partial nint read(SafeFileHandle file, out long value, nint length);

    [LibraryImport("kernel32")]
    private static partial nint CreateWaitableTimerExW(nint security, nint name, int flags, int access);

    [LibraryImport("kernel32")]
    private static partial int SetWaitableTimer(SafeWaitHandle timer, in long time, int period, nint done, nint argument, int wakesMachine);

    private readonly record struct TimerTime(nint IntervalSeconds, nint IntervalNanoseconds, nint Seconds, nint Nanoseconds);
}
