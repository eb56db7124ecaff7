namespace Harborside.Engine;

/// <summary>How to open the window. An offscreen one is invisible, but can be drawn into and read like any other.</summary>
public sealed record WindowOptions(string Title, int Width = 1280, int Height = 720, bool IsOffscreen = false)
{
    /// <summary>The icon of the window, as an encoded picture.</summary>
    public byte[]? Icon { get; init; }

    /// <summary>Shows notifications while the game is closed; null for none.</summary>
    public ReminderProgram? Reminders { get; init; }
}
