using System.Numerics;

namespace Harborside.Game.Tests;

/// <summary>
/// A screen of a given size. Nothing is drawn unless the environment variable HARBORSIDE_PICTURES names a folder: then
/// <see cref="Save"/> writes screenshots there. Only one real window can be open, so tests that run in parallel wait for each other.
/// </summary>
internal sealed class ScreenshotWindow(string name, int width, int height) : IDisposable
{
    private static readonly string? Folder = Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES");
    private static readonly Lock WindowLock = new();

    private bool _holdsLock;

    public static bool IsDrawing => Folder != null;

    /// <summary>Opens the window. Has to be called again after each restart of the application.</summary>
    public void Open(Application application)
    {
        if (Folder != null)
        {
            if (!_holdsLock)
                WindowLock.Enter();
            _holdsLock = true;
            application.OpenWindow(new WindowOptions(name, width, height, IsOffscreen: true));
        }
        application.Screen.Set(new Vector2(width, height));
    }

    public void Save(Application application, string picture)
    {
        if (Folder != null)
            File.WriteAllBytes(Path.Combine(Folder, $"{name}-{picture}.png"), application.ReadScreen().ToPng());
    }

    /// <summary>Lets the next test open its window. Call this after the application has closed this one.</summary>
    public void Dispose()
    {
        if (_holdsLock)
            WindowLock.Exit();
        _holdsLock = false;
    }
}
