namespace Harborside.Game.Analytics;

/// <summary>Which screens are open, the oldest first, and what lies below them. Reports name the last ones that the player saw.</summary>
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

    [field: ThreadStatic]
    public static string? CurrentScreen { get; private set; }

    private static List<string> Screens => _screens ??= [];

    public static void PushScreenView(string name)
    {
        Screens.Add(name);
        Update();
    }

    public static void PopScreenView(string name)
    {
        if (Screens.Remove(name))
            Update();
    }

    /// <summary>What the player looks at when no screen is open.</summary>
    public static void SetBottomScreenView(string name)
    {
        _bottomScreen = name;
        Update();
    }

    public static void RemoveBottomScreenView(string name)
    {
        if (_bottomScreen == name)
            _bottomScreen = null;
    }

    /// <summary>A screen that stays open but shows something else.</summary>
    public static void UpdateScreenView(string? oldName, string newName)
    {
        if (oldName != null)
            Screens.Remove(oldName);
        PushScreenView(newName);
    }

    private static void Update()
    {
        var current = Screens is [.., var last] ? last : _bottomScreen ?? "none";
        if (current == CurrentScreen)
            return;
        CurrentScreen = current;
        lock (ScreenBreadcrumbTrail)
        {
            ScreenBreadcrumbTrail.Add(current);
            if (ScreenBreadcrumbTrail.Count > LongestTrail)
                ScreenBreadcrumbTrail.RemoveAt(0);
        }
    }
}
