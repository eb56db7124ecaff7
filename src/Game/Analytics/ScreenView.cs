namespace Harborside.Game.Analytics;

/// <summary>Which screens are open, the oldest first. Reports name the last one.</summary>
public static class ScreenView
{
    [ThreadStatic]
    private static List<string>? _screens;

    [ThreadStatic]
    private static string? _bottomScreen;

    public static string? CurrentScreen => _screens is [.., var last] ? last : _bottomScreen;

    public static void PushScreenView(string name) => (_screens ??= []).Add(name);

    public static void PopScreenView(string name) => _screens?.Remove(name);

    /// <summary>What the player looks at when no screen is open.</summary>
    public static void SetBottomScreenView(string name) => _bottomScreen = name;

    public static void RemoveBottomScreenView(string name)
    {
        if (_bottomScreen == name)
            _bottomScreen = null;
    }

    /// <summary>A screen that stays open but shows something else.</summary>
    public static void UpdateScreenView(string? oldName, string newName)
    {
        if (oldName != null)
            PopScreenView(oldName);
        PushScreenView(newName);
    }
}
