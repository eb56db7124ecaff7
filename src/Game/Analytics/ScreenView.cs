namespace Harborside.Game.Analytics;

/// <summary>Which screens are open, the oldest first. Reports name the last one.</summary>
public static class ScreenView
{
    private const int LongestTrail = 10;

    [ThreadStatic]
    private static List<string>? _screens;

    [ThreadStatic]
    private static List<string>? _trail;

    [ThreadStatic]
    private static string? _bottomScreen;

    /// <summary>The last ten screens, the oldest first. Reports read it from other threads, and lock it.</summary>
    public static List<string> ScreenBreadcrumbTrail => _trail ??= [];

    public static string? CurrentScreen => _screens is [.., var last] ? last : _bottomScreen;

    public static void PushScreenView(string name)
    {
        (_screens ??= []).Add(name);
        lock (ScreenBreadcrumbTrail)
        {
            ScreenBreadcrumbTrail.Add(name);
            if (ScreenBreadcrumbTrail.Count > LongestTrail)
                ScreenBreadcrumbTrail.RemoveAt(0);
        }
    }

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
