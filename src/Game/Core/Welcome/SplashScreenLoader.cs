using System.Collections;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Core;

/// <summary>Covers a change of scenes with the sea, the name of the game and a line from the harbour.</summary>
internal sealed class SplashScreenLoader : Loader
{
    private const int Lines = 3;
    private const float CoveringSeconds = 0.08f;
    private const float RevealingSeconds = 0.3f;

    private readonly ProgressBarWithText _bar = Progress(height: 30).Wide(620);
    private readonly CanvasGroup _group;

    public SplashScreenLoader(SceneObject screen)
    {
        new TitleBackdrop(screen).Stage
            .Over(Picture(Resources.Pictures["lighthouse"], 220, 330), 0.5f, 0, 0, 120)
            .Over(Picture(Resources.Pictures["ui-logo"], 975, 345), 0.5f, 0, 0, 310);
        var line = new UIText(Localization.Key($"loading_line_{GameRandom.Shared.Next(1, Lines + 1)}"));
        _group = screen.Add(new CanvasGroup { Alpha = HasOldScenes ? 0 : 1 });
        screen.Add(this).Over(Column(Near, Heading(line).White(Tone.Blue).Middle(), _bar), 0.5f, 1, 0, -90);
    }

    protected override void SetProgress(float progress) => _bar.SetProgress((long)(progress * 100), 100);

    // It has been there for a frame in which nothing of it could be seen.
    protected override IEnumerator DoIntroAnimation() => Fade(_group.Alpha, 1, CoveringSeconds, (float)Application.Current.Clock.RealDelta);

    protected override IEnumerator DoOutroAnimation() => Fade(1, 0, RevealingSeconds);

    private IEnumerator Fade(float from, float to, float seconds, float time = 0)
    {
        for (; time < seconds; time += (float)Application.Current.Clock.RealDelta)
        {
            _group.Alpha = from + ((to - from) * time / seconds);
            yield return null;
        }
        _group.Alpha = to;
    }
}
