using System.Collections;
using System.Collections.Concurrent;

namespace Harborside.Engine;

/// <summary>
/// The running program: a loop of frames on one thread. It also runs without a window, so tests can play thousands of frames per second.
/// </summary>
public sealed partial class Application : IDisposable
{
    [ThreadStatic]
    private static Application? _current;

    private static int _singletonTypes;

    private readonly ConcurrentQueue<Action> _posted = new();
    private readonly List<Task> _pendingTasks = [];
    private object?[] _singletons = [];

    public Application(ITimeSource? time = null)
    {
        Clock = new Clock(time ?? new SystemTime());
        Routines = new RoutineScheduler(Clock);
        Scenes = new Scenes();
        _current = this;
    }

    /// <summary>The application of this thread.</summary>
    public static Application Current => _current ?? throw new InvalidOperationException("No application runs on this thread.");

    /// <summary>Whether this thread has an application that hasn't quit.</summary>
    public static bool IsRunning => _current is { HasQuit: false };

    public Clock Clock { get; }

    public Scenes Scenes { get; }

    public Canvases Canvases { get; } = new();

    public EventSystem Events { get; } = new();

    internal ComponentHooks Hooks { get; } = new();

    internal RoutineScheduler Routines { get; }

    /// <summary>
    /// Work of other threads, disks and servers that the game is waiting for. Code that controls the time itself, such as a test, must let
    /// it finish before it advances the time.
    /// </summary>
    public IReadOnlyList<Task> PendingTasks => _pendingTasks;

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool HasQuit { get; private set; }

    /// <summary>
    /// Raised when the window gains or loses the keyboard focus. When the player returns, it is raised before <see cref="PauseChanged"/>.
    /// </summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Raised when the game is paused or resumed. No frames run in between.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>Raised exactly once when the program ends, whatever the reason.</summary>
    public event Action? Quitting;

    /// <summary>Queues an action that the main thread runs at the start of the next frame. Thread-safe.</summary>
    public void Post(Action action) => _posted.Enqueue(action);

    /// <summary>
    /// Returns the application's only instance of a type, and creates it when it is first needed. Unlike a static field, it ends with the
    /// application, which keeps tests independent.
    /// </summary>
    public T GetSingleton<T>()
        where T : class, new()
    {
        var index = SingletonIndex<T>.Value;
        if (index >= _singletons.Length)
            Array.Resize(ref _singletons, index + 1);
        if (_singletons[index] is not { } singleton)
        {
            singleton = new T();

            // Stored only now, because the constructor may have added other singletons.
            _singletons[index] = singleton;
        }
        return (T)singleton;
    }

    /// <summary>Starts a routine that belongs to no object. It ends with the application at the latest.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(steps, owner: null);

    /// <summary>Runs one frame. Other code relies on the order of these steps.</summary>
    public void RunFrame()
    {
        ReadWindowEvents();
        RunFrameAfterEvents();
    }

    internal void RunFrameAfterEvents()
    {
        if (IsPaused || HasQuit)
            return;

        Clock.Step();
        StepSound();
        // Comes before the posted actions: a task that is done by now has also posted its result.
        _pendingTasks.RemoveAll(static work => work.IsCompleted);
        RunPosted();
        HandleInput();

        // If the player has quit with a button, there is nothing left to show.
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

    /// <summary>Ends the program as a player would: raises <see cref="Quitting"/>, then the frame loop stops.</summary>
    public void Quit()
    {
        if (HasQuit)
            return;
        HasQuit = true;
        Audio.IsPaused = true;
        Guard(() => Quitting?.Invoke());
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

    internal void AddPendingTask(Task work) => _pendingTasks.Add(work);

    /// <summary>Runs an action, and logs an exception instead of passing it on, so that the following steps still run.</summary>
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

    /// <summary>
    /// The index of a type's instance in all applications. It replaces a look-up by type, because instances are requested many times in a
    /// frame.
    /// </summary>
    private static class SingletonIndex<T>
    {
        public static readonly int Value = Interlocked.Increment(ref _singletonTypes) - 1;
    }
}
