using System.Numerics;

namespace Harborside.Game.Core;

/// <summary>What is seen while the game loads.</summary>
internal static class SplashScene
{
    public static IEnumerable<float> Build(Scene scene)
    {
        var screen = ScreenCanvas.Create(scene, sortingOrder: 100);
        var sea = new SceneObject("Sea", new UIRect(), screen).Add(new Image { Colour = Colour.Hex(0x1E9AD2), CatchesPointer = true });
        sea.Object.Rect.Fill();
        var bar = new SceneObject("Bar", new UIRect { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 0), Size = new(600, 24) }, screen);
        bar.Rect.AnchoredPosition = new Vector2(0, 120);
        bar.Add(new Image { Colour = Colour.Hex(0x1F4E86) });
        var filling = new SceneObject("Filling", new UIRect(), bar).Add(new Image { Colour = Colour.Hex(0xFFB41A), Type = ImageType.Filled });
        filling.Object.Rect.Fill();
        screen.Add(new SplashLoader { Bar = filling });
        yield return 1;
    }

    private sealed class SplashLoader : Loader
    {
        public required Image Bar { get; init; }

        protected override void SetProgress(float progress) => Bar.FillAmount = progress;
    }
}
