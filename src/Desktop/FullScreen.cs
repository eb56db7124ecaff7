using Harborside.Engine;

namespace Harborside.Desktop;

/// <summary>F11 and Alt+Enter give the game the whole screen, and take it back. The next start is as the last one was.</summary>
internal static class FullScreen
{
    private const string Key = "FullScreen";

    public static void Follow(Application application)
    {
        var window = application.Window!;
        if (application.Preferences.GetBool(Key, false))
            window.IsFullScreen = true;
        application.Events.KeyPressed += input =>
        {
            if (input is not { Kind: InputKind.KeyDown, IsRepeat: false } || !IsAskedFor(input))
                return;
            // The window needs a moment until it says so itself.
            var isFull = !window.IsFullScreen;
            window.IsFullScreen = isFull;
            application.Preferences.SetBool(Key, isFull);
        };
    }

    private static bool IsAskedFor(in InputEvent input) =>
        input.Key is Engine.Key.F11 || (input.Key is Engine.Key.Enter && input.Modifiers.HasFlag(KeyModifiers.Alt));
}
