using System.Collections;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>The loading screen on the way from the title screen into the game: the islands, which appear out of a plain blue.</summary>
internal sealed class KORV2Loader : Loader
{
    /// <summary>How long it takes until the title screen is replaced by the loading screen.</summary>
    public const float IntroSeconds = 2 * FadeSeconds;

    private const float FadeSeconds = 0.5f;

    private readonly ProgressBar _bar = Share(height: 30).Wide(620);
    private readonly CanvasGroup _loadingScreen, _cover;

    public KORV2Loader(SceneObject screen)
    {
        (_loadingScreen, _cover) = (AddLayer("Loading screen"), AddLayer("Cover"));
        _ = new TitleBackdrop(_loadingScreen.Object);
        _loadingScreen.Over(LoadingLine.Above(_bar), 0.5f, 1, 0, -90);
        _cover.Object.Add(new Image { Colour = Colour.Hex(0x2C7DA0), CatchesPointer = true });
        screen.Add(this);

        CanvasGroup AddLayer(string name)
        {
            var layer = new SceneObject(name, new UIRect(), screen);
            layer.Rect.Fill();
            return layer.Add(new CanvasGroup { Alpha = 0 });
        }
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (LastSceneRequest is GameSceneRequest request)
            Object.Add(new AutoSaver()).Initialize(request.Model.StorageController);
    }

    protected override void SetProgress(float progress) => _bar.SetProgress(progress);

    protected override IEnumerator DoIntroAnimation()
    {
        yield return Fade(_cover, 0, 1);
        _loadingScreen.Alpha = 1;
        yield return Fade(_cover, 1, 0);
    }

    protected override IEnumerator DoOutroAnimation() => Fade(_loadingScreen, 1, 0);

    private static IEnumerator Fade(CanvasGroup layer, float from, float to)
    {
        for (var time = 0f; time < FadeSeconds;)
        {
            time += Application.Current.Clock.Delta;
            layer.Alpha = from + ((to - from) * Ease.InOut(Math.Min(time / FadeSeconds, 1)));
            yield return null;
        }
    }
}
