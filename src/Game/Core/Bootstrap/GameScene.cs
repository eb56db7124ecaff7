namespace Harborside.Game.Core;

/// <summary>The town, the map and everything that lies over them.</summary>
internal static class GameScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        var sea = new SceneObject("Sea", new UIRect(), screen).Add(new Image { Colour = Colour.Hex(0x1E9AD2) });
        sea.Object.Rect.Fill();
        screen.Add(new GameBootstrapper
        {
            SceneLoader = screen.Add(new SceneLoader()),
            AutoSaver = screen.Add(new AutoSaver()),
            SessionRestarter = screen.Add(new SessionRestarter()),
        });
        yield return 1;
    }
}
