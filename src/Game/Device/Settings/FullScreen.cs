namespace Harborside.Game.Device;

/// <summary>The settings, F11 and Alt+Enter give the game the whole screen, and take it back. The next start is as the last one was.</summary>
public static class FullScreen
{
    private const string PreferenceKey = "FullScreen";

    /// <summary>What the player has chosen. The window needs a moment to follow.</summary>
    public static bool IsWanted => Application.Current.Preferences.GetBool(PreferenceKey, false);

    public static void Follow(Application application)
    {
        var window = application.Window!;
        if (IsWanted)
            window.IsFullScreen = true;
        application.Events.KeyPressed += input =>
        {
            if (input is { Kind: InputKind.KeyDown, IsRepeat: false } && IsAskedFor(input))
                Toggle(!window.IsFullScreen);
        };
    }

    public static void Toggle(bool isOn)
    {
        Application.Current.Window?.IsFullScreen = isOn;
        Application.Current.Preferences.SetBool(PreferenceKey, isOn);
    }

    private static bool IsAskedFor(in InputEvent input) =>
        input.Key is Key.F11 || (input.Key is Key.Enter && input.Modifiers.HasFlag(KeyModifiers.Alt));
}
