namespace Harborside.Engine;

/// <summary>
/// Something that a routine can wait for. It is checked once per frame, beginning with the next one, until <see cref="KeepWaiting"/> is
/// false.
/// </summary>
public interface IWait
{
    bool KeepWaiting { get; }
}

/// <summary>Waits for seconds of play, see <see cref="Clock.Time"/>. Never ends early.</summary>
public sealed class WaitSeconds(double seconds) : IWait
{
    private readonly double _end = Application.Current.Clock.Time + seconds;

    public bool KeepWaiting => Application.Current.Clock.Time < _end;
}

/// <summary>Waits for real seconds. Pauses count.</summary>
public sealed class WaitRealSeconds(double seconds) : IWait
{
    private readonly double _end = Application.Current.Clock.RealTime + seconds;

    public bool KeepWaiting => Application.Current.Clock.RealTime < _end;
}

public sealed class WaitUntil(Func<bool> condition) : IWait
{
    public bool KeepWaiting => !condition();
}

/// <summary>Waits until a task has ended, whether it succeeded or not.</summary>
public sealed class WaitForAsyncTask : IWait
{
    private readonly Task _work;

    public WaitForAsyncTask(Task work)
    {
        _work = work;
        Application.Current.AddPendingTask(work);
    }

    public bool KeepWaiting => !_work.IsCompleted;
}

/// <summary>Continues in the same frame, after everything was drawn.</summary>
public sealed class WaitForEndOfFrame : IWait
{
    public static readonly WaitForEndOfFrame Instance = new();

    private WaitForEndOfFrame()
    {
    }

    public bool KeepWaiting => false;
}
