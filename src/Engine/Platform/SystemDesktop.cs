using SDL;
using static SDL.SDL3;

namespace Harborside.Engine;

/// <summary>The real desktop, for a game with a window.</summary>
public sealed class SystemDesktop : Desktop
{
    public override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Shows a message where there is no game yet that could, and waits until it is read.</summary>
    public static unsafe void ShowMessage(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    protected override void HandOver(string address)
    {
        if (!SDL_OpenURL(address))
            Log.Warning($"[Desktop] Can't open '{address}': {SDL_GetError()}");
    }
}
