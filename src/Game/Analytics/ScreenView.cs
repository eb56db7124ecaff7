namespace Harborside.Game.Analytics;

/// <summary>Which screens are open, the oldest first, and what lies below them. Reports name the last ones that the player saw.</summary>
public static class ScreenView
{
    private const int LongestTrail = 10;

    /// <summary>The last ten screens, the oldest first. Reports read it from other threads, and lock it.</summary>
    public static List<string> ScreenBreadcrumbTrail => Own.Trail;

    public static string? CurrentScreen => Own.Current;

    private static Screens Own => Application.Current.Own<Screens>();

    public static void PushScreenView(string name)
    {
        Own.Open.Add(name);
        Update();
    }

    public static void PopScreenView(string name)
    {
        if (Own.Open.Remove(name))
            Update();
    }

    /// <summary>What the player looks at when no screen is open.</summary>
    public static void SetBottomScreenView(string name)
    {
        Own.Bottom = name;
        Update();
    }

    public static void RemoveBottomScreenView(string name)
    {
        if (Own.Bottom == name)
            Own.Bottom = null;
    }

    /// <summary>A screen that stays open but shows something else.</summary>
    public static void UpdateScreenView(string? oldName, string newName)
    {
        if (oldName != null)
            Own.Open.Remove(oldName);
        PushScreenView(newName);
    }

    private static void Update()
    {
        var own = Own;
        var current = own.Open is [.., var last] ? last : own.Bottom ?? "none";
        if (current == own.Current)
            return;
        own.Current = current;
        lock (own.Trail)
        {
            own.Trail.Add(current);
            if (own.Trail.Count > LongestTrail)
                own.Trail.RemoveAt(0);
        }
    }

    private sealed class Screens
    {
        public List<string> Open { get; } = [];

        public List<string> Trail { get; } = [];

        public string? Bottom { get; set; }

        public string? Current { get; set; }
    }
}
