using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Tests;

/// <summary>
/// Runs an application without a window and controls its time: the trusted time, the game clock, the uptime, the device clock
/// and the frames advance together, and only when the test calls a method.
/// </summary>
public sealed class TestTime : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");
    private string _computer = "";
    private int _starts;

    public TestTime()
        : this(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc))
    {
    }

    public TestTime(DateTime start)
        : this(new ManualTime(start))
    {
    }

    /// <summary>Uses the clocks of another device that runs at the same time.</summary>
    public TestTime(ManualTime device)
    {
        Device = device;
        Start();
    }

    /// <summary>
    /// The clocks of the device. Tests set them directly to simulate a player who changes the clock, or a restart of the device.
    /// </summary>
    public ManualTime Device { get; }

    public Application Application { get; private set; }

    /// <summary>An active object, to which tests add components and other objects.</summary>
    public SceneObject Root { get; private set; }

    /// <summary>
    /// Whether <see cref="Pass(TimeSpan)"/> waits for requests and other threads. Set it to false if the server never responds.
    /// </summary>
    public bool WaitsForServers { get; set; } = true;

    /// <summary>Runs frames of a sixtieth of a second each.</summary>
    public void Frames(int count = 1)
    {
        for (var frame = 0; frame < count; frame++)
            Pass(TimeSpan.FromSeconds(1 / 60.0));
    }

    /// <summary>
    /// Advances the time and then runs one frame. Before that, it waits for pending requests and other threads of the game, so that
    /// the speed of the machine makes no difference.
    /// </summary>
    public void Pass(TimeSpan time)
    {
        while (WaitsForServers && Application is { IsPaused: false, HasQuit: false, PendingTasks.Count: > 0 })
            AwaitWork();
        Device.Advance(time);
        Application.RunFrame();
    }

    /// <inheritdoc cref="Pass(TimeSpan)"/>
    public void Pass(double seconds) => Pass(TimeSpan.FromSeconds(seconds));

    /// <summary>The player minimises the game and comes back.</summary>
    public void Minimise(TimeSpan time)
    {
        Application.SetFocus(false);
        Application.SetPaused(true);
        Device.Advance(time);
        Application.SetFocus(true);
        Application.SetPaused(false);
        Application.RunFrame();
    }

    /// <summary>Runs frames without advancing the time until the condition is met, for example by the response of a server.</summary>
    public void Await(Func<bool> condition) => Polling.Until(condition, Application.RunFrame);

    /// <summary>The player quits, and starts the program again later. Its files are still there.</summary>
    public void Restart(TimeSpan later)
    {
        Application.Dispose();
        Device.Advance(later);
        Start();
    }

    /// <summary>The program is killed: what isn't on the disk by now is lost. The player starts it again.</summary>
    public void Crash()
    {
        var folder = Application.DataFolder;
        Dictionary<string, byte[]> files = [];
        Polling.Until(() => TryReadAll(folder, files));
        Application.Dispose();
        Directory.Delete(folder, recursive: true);
        foreach (var (file, content) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
        Start();
    }

    /// <summary>The player quits, and starts the program on another computer.</summary>
    public void MoveTo(string computer, TimeSpan later)
    {
        _computer = computer;
        Restart(later);
    }

    public void Dispose()
    {
        Application.Dispose();
        Polling.Until(TryDeleteFolder);
    }

    private void AwaitWork()
    {
        Polling.Until(() => Application.PendingTasks.Any(work => work.IsCompleted));
        Application.RunFrame();
    }

    // Fails while another thread is writing a file.
    private static bool TryReadAll(string folder, Dictionary<string, byte[]> files)
    {
        try
        {
            files.Clear();
            foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
                files.Add(file, ReadOpenFile(file));
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    // Unlike File.ReadAllBytes, this can read the database of a running server on Windows, too.
    private static byte[] ReadOpenFile(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var content = new byte[file.Length];
        file.ReadExactly(content);
        return content;
    }

    // Fails while a download that began before the end is still writing its file.
    private bool TryDeleteFolder()
    {
        try
        {
            _folder.Delete(recursive: true);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    [MemberNotNull(nameof(Application), nameof(Root))]
    private void Start()
    {
        Application = new Application(Device) { DataFolder = Path.Combine(_folder.FullName, _computer) };
        Root = Application.Scenes.Persistent.Add(new SceneObject("Test"));

        // The same numbers in each run: a failure can be repeated, and none depends on luck.
        GameRandom.Shared = new GameRandom(seed: ++_starts);
    }
}
