using Harborside.Game.Device;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Keeps track of the screen that the player sees. Analytics and error reports contain the last screens.</summary>
public static class ScreenView
{
    private const int MaxTrailLength = 10;

    /// <summary>The last ten screens, the oldest first. Lock the list to read it, because reports use it on other threads.</summary>
    public static List<string> ScreenBreadcrumbTrail => Own.Trail;

    /// <summary>The same screens as a numbered text, the newest first.</summary>
    public static string GetScreenBreadcrumbTrailText(string separator) =>
        string.Join(separator, Enumerable.Reverse(ScreenBreadcrumbTrail).Select((name, index) => $"{index + 1}. {name}"));

    private static Screens Own => Application.Current.GetSingleton<Screens>();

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

    /// <summary>Sets the screen that counts while no other one is open, such as an island.</summary>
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

    /// <summary>Replaces the name of an open screen that now shows something else.</summary>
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
        if (current == own.Trail.LastOrDefault())
            return;
        lock (own.Trail)
        {
            own.Trail.Add(current);
            if (own.Trail.Count > MaxTrailLength)
                own.Trail.RemoveAt(0);
        }
        LogMetadata.SetUserMetadata("breadcrumbs", string.Join(", ", own.Trail));
    }

    private sealed class Screens
    {
        public List<string> Open { get; } = [];

        public List<string> Trail { get; } = [];

        public string? Bottom { get; set; }
    }
}
