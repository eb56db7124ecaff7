namespace Harborside.Game.Device;

/// <summary>
/// Switches between full screen and window, in the settings or with F11 or Alt+Enter. The choice is kept for the next start.
/// </summary>
public static class FullScreen
{
    private const string PreferenceKey = "FullScreen";

    /// <summary>Whether the player has chosen full screen. The window may take a moment to change.</summary>
    public static bool IsWanted => Application.Current.Preferences.GetBool(PreferenceKey, false);

    public static void Initialize(Application application)
    {
        var window = application.Window!;
        if (IsWanted)
            window.IsFullScreen = true;
        application.Events.KeyPressed += input =>
        {
            if (input is { Kind: InputKind.KeyDown, IsRepeat: false } && IsShortcut(input))
                Toggle(!window.IsFullScreen);
        };
    }

    public static void Toggle(bool isOn)
    {
        Application.Current.Window?.IsFullScreen = isOn;
        Application.Current.Preferences.SetBool(PreferenceKey, isOn);
    }

    private static bool IsShortcut(in InputEvent input) =>
        input.Key is Key.F11 || (input.Key is Key.Enter && input.Modifiers.HasFlag(KeyModifiers.Alt));
}
