using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A spinner over everything, as long as anybody wants the player to wait. Whoever ends before he is done takes his wish along.</summary>
public sealed class SpinnerManager : Component
{
    private const int AboveAllCanvases = 1000;

    [ThreadStatic]
    private static SpinnerManager? _instance;

    private readonly HashSet<object> _requesters = [];

    public static bool IsShowing => _instance.Exists() && _instance.Object.IsActive;

    public static void PushSpinnerRequest(object requester)
    {
        if (!_instance.Exists())
            _instance = Create();
        _instance._requesters.Add(requester);
        _instance.Refresh();
    }

    public static void PopSpinnerRequest(object requester)
    {
        if (_instance.Exists() && _instance._requesters.Remove(requester))
            _instance.Refresh();
    }

    private static SpinnerManager Create()
    {
        var screen = ScreenCanvas.Create(Application.Current.Scenes.Lasting, AboveAllCanvases);
        var shade = new SceneObject("Waiting", new UIRect(), screen);
        shade.Rect.Fill();
        shade.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        Build.Spinner(96).Object.SetParent(shade);
        return shade.Add(new SpinnerManager());
    }

    private void Refresh() => Object.IsActive = _requesters.Count > 0;
}
