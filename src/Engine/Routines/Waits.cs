namespace Harborside.Engine;

/// <summary>What a routine may yield: asked once a frame, from the next frame on, until it no longer keeps waiting.</summary>
public interface IWait
{
    bool KeepWaiting { get; }
}

/// <summary>Waits for seconds of play; never ends early.</summary>
public sealed class WaitSeconds(double seconds) : IWait
{
    private readonly double _end = Application.Current.Clock.Time + seconds;

    public bool KeepWaiting => Application.Current.Clock.Time < _end;
}

/// <summary>Waits for real seconds, however fast play runs.</summary>
public sealed class WaitRealSeconds(double seconds) : IWait
{
    private readonly double _end = Application.Current.Clock.RealTime + seconds;

    public bool KeepWaiting => Application.Current.Clock.RealTime < _end;
}

public sealed class WaitUntil(Func<bool> condition) : IWait
{
    public bool KeepWaiting => !condition();
}

/// <summary>Goes on when work on another core or the disk has ended, however it did.</summary>
public sealed class WaitForAsyncTask : IWait
{
    private readonly Task _work;

    public WaitForAsyncTask(Task work)
    {
        _work = work;
        Application.Current.Await(work);
    }

    public bool KeepWaiting => !_work.IsCompleted;
}

/// <summary>Goes on in this frame, after everything was drawn.</summary>
public sealed class WaitForEndOfFrame : IWait
{
    public static readonly WaitForEndOfFrame Instance = new();

    private WaitForEndOfFrame()
    {
    }

    public bool KeepWaiting => false;
}
