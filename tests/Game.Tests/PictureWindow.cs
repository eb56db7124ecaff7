using System.Numerics;

namespace Harborside.Game.Tests;

/// <summary>
/// A window of which nothing is there but its size, unless HARBORSIDE_PICTURES names a folder: then all is drawn, and every
/// <see cref="Save"/> leaves a picture there, to be looked at. Tests run side by side, windows don't: the next one waits its turn.
/// </summary>
internal sealed class PictureWindow(string name, int width, int height) : IDisposable
{
    private static readonly string? Folder = Environment.GetEnvironmentVariable("HARBORSIDE_PICTURES");
    private static readonly Lock Turn = new();

    private bool _hasTurn;

    public static bool IsWanted => Folder != null;

    /// <summary>The same again after a restart of the application.</summary>
    public void Open(Application application)
    {
        if (Folder != null)
        {
            if (!_hasTurn)
                Turn.Enter();
            _hasTurn = true;
            application.OpenWindow(new WindowOptions(name, width, height, IsOffscreen: true));
        }
        application.Screen.Set(new Vector2(width, height));
    }

    public void Save(Application application, string picture)
    {
        if (Folder != null)
            File.WriteAllBytes(Path.Combine(Folder, $"{name}-{picture}.png"), application.ReadScreen().ToPng());
    }

    /// <summary>To be called when the application has closed its window.</summary>
    public void Dispose()
    {
        if (_hasTurn)
            Turn.Exit();
        _hasTurn = false;
    }
}
