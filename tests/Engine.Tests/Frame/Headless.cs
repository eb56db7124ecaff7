namespace Harborside.Engine.Tests;

/// <summary>An application without a window, whose time only advances with its frames.</summary>
public sealed class Headless : IDisposable
{
    public Headless()
    {
        Application = new Application(Time);
        Root = Application.Scenes.Persistent.Add(new SceneObject("Root"));
    }

    public ManualTime Time { get; } = new();

    public Application Application { get; }

    public SceneObject Root { get; }

    public void Frames(int count, double seconds = 1 / 60.0)
    {
        for (var frame = 0; frame < count; frame++)
        {
            Time.Advance(TimeSpan.FromSeconds(seconds));
            Application.RunFrame();
        }
    }

    public void Dispose() => Application.Dispose();
}
