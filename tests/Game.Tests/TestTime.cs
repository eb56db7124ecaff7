using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Tests;

/// <summary>
/// An application without a window, and all the time in the world: trusted time, game clock, uptime, device clock and frames
/// move together, and only when told to.
/// </summary>
public sealed class TestTime : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");
    private string _computer = "";

    public TestTime()
        : this(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc))
    {
    }

    public TestTime(DateTime start)
    {
        Device = new ManualTime(start);
        Start();
    }

    /// <summary>What the machine says. Only a test of cheating or of a restarted machine moves it apart from the rest.</summary>
    public ManualTime Device { get; }

    public Application Application { get; private set; }

    /// <summary>A living object to put components and scene objects on.</summary>
    public SceneObject Root { get; private set; }

    /// <summary>Switched off by those whose server never finishes.</summary>
    public bool WaitsForServers { get; set; } = true;

    /// <summary>Plays that many frames, a sixtieth of a second each.</summary>
    public void Frames(int count = 1)
    {
        for (var frame = 0; frame < count; frame++)
            Pass(TimeSpan.FromSeconds(1 / 60.0));
    }

    /// <summary>
    /// Lets time pass and plays the frame at its end. None passes while servers and other cores are still at work for the game, however
    /// busy the machine is.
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
    public void Away(TimeSpan time, Action? meanwhile = null)
    {
        Application.SetFocus(false);
        Application.SetPaused(true);
        meanwhile?.Invoke();
        Device.Advance(time);
        Application.SetFocus(true);
        Application.SetPaused(false);
        Application.RunFrame();
    }

    /// <summary>Plays frames in which no time passes until something outside the game, such as a server, has answered.</summary>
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

    /// <summary>Copies all files of a computer on which nobody plays now; those that were in their place are gone.</summary>
    public void CopyFiles(string from, string to)
    {
        var (source, target) = (Path.Combine(_folder.FullName, from), Path.Combine(_folder.FullName, to));
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        foreach (var file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(target, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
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

    // Something may be writing a file right now.
    private static bool TryReadAll(string folder, Dictionary<string, byte[]> files)
    {
        try
        {
            files.Clear();
            foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
                files.Add(file, File.ReadAllBytes(file));
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    // A download that began before the end may still be writing its file.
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
    }
}
