using System.Collections;
using System.Collections.Concurrent;

namespace Harborside.Engine;

/// <summary>
/// The running program: one thread, one frame after another. It runs with a window or without one, so that
/// tests can play thousands of frames a second.
/// </summary>
public sealed partial class Application : IDisposable
{
    [ThreadStatic]
    private static Application? _current;

    private static int _ownTypes;

    private readonly ConcurrentQueue<Action> _posted = new();
    private readonly List<Task> _awaited = [];
    private object?[] _own = [];

    public Application(ITimeSource? time = null)
    {
        Clock = new Clock(time ?? new SystemTime());
        Routines = new RoutineScheduler(Clock);
        Scenes = new Scenes();
        _current = this;
    }

    /// <summary>The application of this thread.</summary>
    public static Application Current => _current ?? throw new InvalidOperationException("No application runs on this thread.");

    /// <summary>Whether a frame loop exists on this thread.</summary>
    public static bool IsRunning => _current is { HasQuit: false };

    public Clock Clock { get; }

    public Scenes Scenes { get; }

    public Canvases Canvases { get; } = new();

    public EventSystem Events { get; } = new();

    internal ComponentHooks Hooks { get; } = new();

    internal RoutineScheduler Routines { get; }

    /// <summary>
    /// What other cores, disks and servers are doing for the game until the next frame finds it done. Whoever moves the time by hand lets
    /// none of it pass meanwhile.
    /// </summary>
    public IReadOnlyList<Task> Awaited => _awaited;

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool HasQuit { get; private set; }

    /// <summary>The window gained or lost the keyboard. On return it is raised before <see cref="PauseChanged"/>.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The game stopped or goes on: no frames run in between.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>Raised exactly once, however the program ends.</summary>
    public event Action? Quitting;

    /// <summary>Hands work to the game's thread; it runs at the start of the next frame. May be called from any thread.</summary>
    public void Post(Action action) => _posted.Enqueue(action);

    /// <summary>What there is once in a program, made when first asked for. Unlike a static field it ends with the program, in tests too.</summary>
    public T Own<T>()
        where T : class, new()
    {
        var index = OwnIndex<T>.Value;
        if (index >= _own.Length)
            Array.Resize(ref _own, index + 1);
        if (_own[index] is not { } own)
        {
            own = new T();

            // Only now: it may have asked for others.
            _own[index] = own;
        }
        return (T)own;
    }

    /// <summary>Starts a routine that belongs to no object and ends with the program at the latest.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(steps, owner: null);

    /// <summary>Runs one frame. The order of its steps is what everything else relies on.</summary>
    public void RunFrame()
    {
        ReadWindowEvents();
        if (IsPaused || HasQuit)
            return;

        Clock.Step();
        StepSound();
        // First, so that what is done has also posted its result.
        _awaited.RemoveAll(static work => work.IsCompleted);
        RunPosted();
        HandleInput();

        // Whoever leaves by a button is gone: nothing is left that could be shown.
        if (HasQuit)
            return;
        Hooks.Run(Hook.FirstFrame);
        Hooks.Run(Hook.Update);
        Routines.Resume();
        Hooks.Run(Hook.LateUpdate);
        LayOut();
        Draw();
        Routines.ResumeAtEndOfFrame();
    }

    public void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        Clock.Refresh();
        Guard(() => FocusChanged?.Invoke(HasFocus));
        Hooks.Run(Hook.FocusChanged, hasFocus);
    }

    public void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused || HasQuit)
            return;
        IsPaused = isPaused;
        if (!isPaused)
            Clock.ResumePlay();
        Audio.IsPaused |= isPaused;
        Guard(() => PauseChanged?.Invoke(IsPaused));
        Hooks.Run(Hook.Paused, isPaused);
    }

    /// <summary>Ends the program as a player would: everybody is told once, then the loop stops.</summary>
    public void Quit()
    {
        if (HasQuit)
            return;
        HasQuit = true;
        Audio.IsPaused = true;
        Guard(() => Quitting?.Invoke());
        Hooks.Run(Hook.Quitting);
    }

    public void Dispose()
    {
        Quit();
        Scenes.UnloadAll();
        ReleaseDevices();
        ReleaseSound();
        ReleaseFiles();
        if (_current == this)
            _current = null;
    }

    internal void Await(Task work) => _awaited.Add(work);

    /// <summary>Logs an exception instead of passing it on, so that what follows happens all the same.</summary>
    public static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    private void RunPosted()
    {
        for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var action); left--)
            Guard(action);
    }

    /// <summary>Where all applications keep their own one of a type. It is asked for many times in a frame, so nobody looks it up by the type.</summary>
    private static class OwnIndex<T>
    {
        public static readonly int Value = Interlocked.Increment(ref _ownTypes) - 1;
    }
}
