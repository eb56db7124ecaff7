namespace Harborside.Game.Analytics;

/// <summary>Which screens are open, the oldest first. Reports name the last one.</summary>
public static class ScreenView
{
    [ThreadStatic]
    private static List<string>? _screens;

    public static string? CurrentScreen => _screens is [.., var last] ? last : null;

    public static void PushScreenView(string name) => (_screens ??= []).Add(name);

    public static void PopScreenView(string name) => _screens?.Remove(name);

    /// <summary>A screen that stays open but shows something else.</summary>
    public static void UpdateScreenView(string? oldName, string newName)
    {
        if (oldName != null)
            PopScreenView(oldName);
        PushScreenView(newName);
    }
}
