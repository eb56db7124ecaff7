using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A spinner over everything, as long as anybody wants the player to wait.</summary>
public static class SpinnerManager
{
    private const int AboveAllCanvases = 1000;

    [ThreadStatic]
    private static List<object>? _requesters;

    [ThreadStatic]
    private static SceneObject? _overlay;

    public static bool IsShowing => _overlay is { IsDestroyed: false, IsActive: true };

    public static void PushSpinnerRequest(object requester)
    {
        _requesters ??= [];
        if (!_requesters.Contains(requester))
            _requesters.Add(requester);
        Refresh();
    }

    public static void PopSpinnerRequest(object requester)
    {
        if (_requesters?.Remove(requester) == true)
            Refresh();
    }

    private static void Refresh()
    {
        if (!_overlay.Exists())
            _overlay = CreateOverlay();
        _overlay.IsActive = _requesters!.Count > 0;
    }

    private static SceneObject CreateOverlay()
    {
        var screen = ScreenCanvas.Create(Application.Current.Scenes.Lasting, AboveAllCanvases);
        var shade = new SceneObject("Waiting", new UIRect(), screen);
        shade.Rect.Fill();
        shade.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        Build.Spinner(96).Object.SetParent(shade);
        return shade;
    }
}
