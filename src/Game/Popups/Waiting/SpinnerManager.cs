using System.Runtime.CompilerServices;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows a spinner in front of everything while at least one object requests it. An object that ends early has to withdraw its request.
/// </summary>
public sealed class SpinnerManager : Component
{
    private const int AboveAllCanvases = 1000;

    private readonly HashSet<object> _requesters = [];

    public static bool IsShowing => Own.Exists() && Own.Object.IsActive;

    private static ref SpinnerManager? Own => ref Application.Current.GetSingleton<StrongBox<SpinnerManager?>>().Value;

    public static void PushSpinnerRequest(object requester)
    {
        if (!Own.Exists())
            Own = Create();
        Own._requesters.Add(requester);
        Own.Refresh();
    }

    public static void PopSpinnerRequest(object requester)
    {
        if (Own.Exists() && Own._requesters.Remove(requester))
            Own.Refresh();
    }

    private static SpinnerManager Create()
    {
        var screen = ScreenCanvas.Create(Application.Current.Scenes.Persistent, AboveAllCanvases);
        var shade = new SceneObject("Waiting", new UIRect(), screen);
        shade.Rect.Fill();
        shade.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        Build.Spinner(96).Object.SetParent(shade);
        return shade.Add(new SpinnerManager());
    }

    private void Refresh() => Object.IsActive = _requesters.Count > 0;
}
