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

    protected override void HandOver(string address)
    {
        if (!SDL_OpenURL(address))
            Log.Warning($"[Desktop] Can't open '{address}': {SDL_GetError()}");
    }
}
