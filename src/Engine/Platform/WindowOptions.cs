namespace Harborside.Engine;

/// <summary>How to open the window. An offscreen one is never seen, but can be drawn into and photographed like any other.</summary>
public sealed record WindowOptions(string Title, int Width = 1280, int Height = 720, bool IsOffscreen = false)
{
    /// <summary>A picture file: what the desktop shows for the window.</summary>
    public byte[]? Icon { get; init; }

    /// <summary>Goes on reminding the player after the window was closed.</summary>
    public ReminderProgram? Reminders { get; init; }
}
