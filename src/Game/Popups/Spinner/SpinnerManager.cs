using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Turns above everything as long as anybody wants the player to see that something is awaited.</summary>
public sealed class SpinnerManager : Component
{
    private const int AboveEverything = 1000;

    [ThreadStatic]
    private static SpinnerManager? _instance;

    private readonly HashSet<object> _requesters = [];
    private readonly SceneObject _screen;

    private SpinnerManager(SceneObject screen) => _screen = screen;

    private static SpinnerManager Instance => _instance.Exists() ? _instance : _instance = Create(Application.Current.Scenes.Lasting);

    public static void PushSpinnerRequest(object requester)
    {
        Instance._requesters.Add(requester);
        Instance._screen.IsActive = true;
    }

    public static void PopSpinnerRequest(object requester)
    {
        if (Instance._requesters.Remove(requester))
            Instance._screen.IsActive = Instance._requesters.Count > 0;
    }

    private static SpinnerManager Create(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, AboveEverything);
        new SceneObject("Spinner", new UIRect { Size = new Vector2(160) }, screen).Add(new Spinner());
        screen.IsActive = false;
        return screen.Parent!.Add(new SpinnerManager(screen));
    }
}
