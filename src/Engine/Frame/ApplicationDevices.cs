using System.Runtime;

namespace Harborside.Engine;

/// <summary>Window, input, layout and drawing of the application.</summary>
public sealed partial class Application
{
    // In bytes: twice as much as opening a full town allocates. Beyond this, garbage is collected as usual.
    private const int MaxGarbage = 1 << 26;

    private static readonly Lock GarbageLock = new();

    /// <summary>The window; null in tests and tools that run without one.</summary>
    public Window? Window { get; private set; }

    public Screen Screen { get; } = new();

    /// <summary>Input events of the player that haven't been handled yet.</summary>
    public InputQueue Input { get; } = new();

    /// <summary>The number of frames per second to aim for.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether frames are drawn. Scripts that only need some pictures turn it off in between.</summary>
    public bool IsDrawing { get; set; } = true;

    internal DrawingSystem Drawing => field ??= new DrawingSystem(this);

    /// <summary>Opens the window. Throws a <see cref="NoGraphicsException"/> if the machine can't show one.</summary>
    public void OpenWindow(WindowOptions options)
    {
        Window = GetSingleton<PluginBreadcrumbs>().Follow("window_create", () => new Window(options, Screen, Input));
        Canvases.Glyphs.StartDrawing();
        if (!options.IsOffscreen)
            Desktop = new SystemDesktop(this, Window, options);
    }

    /// <summary>
    /// Suspends garbage collection until <see cref="LeavePlace"/>. Nearly all objects that are created for a new scene stay in use, so
    /// searching them for garbage would only cost time: a quarter of the whole.
    /// </summary>
    public static void PostponeGarbageCollection()
    {
        // All applications of a process share one heap.
        lock (GarbageLock)
        {
            if (GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
                GC.TryStartNoGCRegion(MaxGarbage, disallowFullBlockingGC: true);
        }
    }

    /// <summary>
    /// Call it when the player is about to go to another place. Pictures that aren't drawn from now on make room for new ones.
    /// </summary>
    public void PrepareToLeave() => Window?.GraphicsDevice.Pictures.BeginEviction(Clock.Frame);

    /// <summary>
    /// Call it when the player has left a place. Its pictures make room for others, and its unused memory is returned to the system in the
    /// background.
    /// </summary>
    public void LeavePlace()
    {
        PrepareToLeave();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>
    /// Returns all unused memory to the system. The game stands still for some frames, so only call it when the player can't notice.
    /// </summary>
    public void TrimMemory()
    {
        Window?.GraphicsDevice.ReleaseCompiler();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Machine.ReturnMemory();
    }

    /// <summary>Runs frames until the game has quit.</summary>
    public void Run()
    {
        while (!HasQuit)
        {
            RunFrame();

            // The frame in which the game quits isn't drawn, so the window keeps the last picture.
            if (IsPaused)
                Window.WaitForEvent();
            else if (!HasQuit)
                Window?.Present(TargetFrameRate);
        }
    }

    /// <summary>Returns the content of the window. Call it at the end of a frame, when everything is drawn.</summary>
    public Texture ReadScreen() =>
        Window?.GraphicsDevice.Read((int)Screen.Size.X, (int)Screen.Size.Y) ?? new Texture((int)Screen.Size.X, (int)Screen.Size.Y);

    private void ReadWindowEvents() => Window?.ReadEvents(this);

    private void HandleInput()
    {
        if (!Input.Events.IsEmpty)
            Canvases.RefreshIfChanged();
        Input.Remove(Events.Handle(Input.Events));
    }

    private void LayOut() => Canvases.Refresh();

    private void Draw()
    {
        if (Window == null)
            return;

        // Pictures are uploaded even if nothing is drawn, because a routine may wait for them.
        Window.GraphicsDevice.BeginFrame(Screen.Size, Clock.Frame);
        if (IsDrawing)
            Drawing.DrawFrame();
    }

    private void ReleaseDevices() => Window?.Dispose();
}
