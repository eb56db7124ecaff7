namespace Harborside.Game.Core;

/// <summary>The title screen between the start and the game.</summary>
internal static class WelcomeScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 10);
        var sea = new SceneObject("Sea", new UIRect(), screen).Add(new Image { Colour = Colour.Hex(0x35C6DC) });
        sea.Object.Rect.Fill();
        var play = new SceneObject("Play", new UIRect { Size = new(360, 128) }, screen);
        play.Add(new Image { Colour = Colour.Hex(0x62C52E), CatchesPointer = true });
        var label = new SceneObject("Label", new UIRect(), play).Add(new Label
        {
            Text = "Play",
            Format = new TextFormat { Size = 72 },
            Look = TextLook.Label(Colour.White, Colour.Hex(0x23305A)),
        });
        label.Object.Rect.Fill();
        screen.Add(new WelcomeBootstrapper
        {
            Play = play.Add(new Button()),
            SceneLoader = screen.Add(new SceneLoader()),
            AutoSaver = screen.Add(new AutoSaver()),
        });
        yield return 1;
    }
}
