using System.Runtime;

namespace Harborside.Engine;

/// <summary>What a frame asks of window, input, canvases and drawing; without a window these steps do nothing.</summary>
public sealed partial class Application
{
    // Twice as much as it takes to open a full town. Where there is more, it is tidied up as usual.
    private const int MostGarbage = 1 << 26;

    private static readonly Lock GarbageLock = new();

    /// <summary>The window, where there is one: tests and tools run without.</summary>
    public Window? Window { get; private set; }

    public Screen Screen { get; } = new();

    /// <summary>What the player did since the last frame.</summary>
    public InputQueue Input { get; } = new();

    /// <summary>How many frames a second to aim for.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether frames are drawn. A script that needs few pictures draws only those.</summary>
    public bool IsDrawing { get; set; } = true;

    internal DrawingSystem Drawing => field ??= new DrawingSystem(this);

    /// <summary>Opens the window. Throws a <see cref="NoGraphicsException"/> where the machine has none to offer.</summary>
    public void OpenWindow(WindowOptions options)
    {
        Machine.KeepMemoryLow();
        Window = Own<PluginBreadcrumbs>().Follow("window_create", () => new Window(options, Screen, Input));
        Canvases.Glyphs.Show();
        if (!options.IsOffscreen)
            Desktop = new SystemDesktop(this, Window, options);
    }

    /// <summary>
    /// Lets garbage lie until <see cref="LeavePlace"/>. Whoever builds a scene keeps nearly all that he makes: looking through it in the middle
    /// would take him a quarter of the time.
    /// </summary>
    public static void TidyUpLater()
    {
        // There is one heap, but there may be several games beside each other.
        lock (GarbageLock)
        {
            if (GCSettings.LatencyMode != GCLatencyMode.NoGCRegion)
                GC.TryStartNoGCRegion(MostGarbage, disallowFullBlockingGC: true);
        }
        Machine.ExpectManyObjects();
    }

    /// <summary>Says that the player is about to go elsewhere. Pictures that he doesn't see from now on make room for those that come.</summary>
    public void PrepareToLeave() => Window?.Card.Pictures.BeginPlace(Clock.Frame);

    /// <summary>
    /// Says that what was shown until now is gone for a while. Its pictures make room for others, and memory that nobody uses any more goes
    /// back to the system, beside the game and not in the middle of play.
    /// </summary>
    public void LeavePlace()
    {
        PrepareToLeave();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>
    /// Gives all memory that nobody uses back to the system. The game stands still for some frames, so do it where nobody plays.
    /// </summary>
    public void ReturnMemory()
    {
        Window?.Card.ReleaseCompiler();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Machine.ReturnMemory();
    }

    /// <summary>Plays frame after frame until the game has quit.</summary>
    public void Run()
    {
        while (!HasQuit)
        {
            RunFrame();
            if (IsPaused)
                Window.WaitForEvent();
            else
                Window?.Present(TargetFrameRate);
        }
    }

    /// <summary>What the window shows. Ask at the end of a frame, when everything is drawn.</summary>
    public Texture ReadScreen() =>
        Window?.Card.Read(null, (int)Screen.Size.X, (int)Screen.Size.Y) ?? new Texture((int)Screen.Size.X, (int)Screen.Size.Y);

    private void ReadWindowEvents() => Window?.ReadEvents(this);

    private void HandleInput()
    {
        if (!Input.Events.IsEmpty)
            Canvases.CatchUp();
        Input.Remove(Events.Handle(Input.Events));
    }

    private void LayOut() => Canvases.Refresh();

    private void Draw()
    {
        if (Window == null)
            return;

        // Pictures arrive in any case: somebody may wait for them.
        Window.Card.BeginFrame(Screen.Size, Clock.Frame);
        if (IsDrawing)
            Drawing.DrawFrame();
    }

    private void ReleaseDevices() => Window?.Dispose();
}
