using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>Says what a dialog is about, and makes room for it.</summary>
public sealed class DialogBannerView : Component
{
    private const float Seconds = 1.4f;

    public required QVBText Title { get; init; }

    public required Tweener Tweener { get; init; }

    public bool IsShowing => Object.IsActive;

    public static DialogBannerView Create()
    {
        var title = Build.Title();
        var banner = Build.Banner(title);
        banner.Object.IsActive = false;
        return banner.Object.Add(new DialogBannerView
        {
            Title = title,
            Tweener = banner.Object.Add(new Tweener(
                Tween.Scale(0.6f, 1).Over(0.25f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f), Tween.Fade(1, 0).Over(0.2f).After(Seconds - 0.2f))),
        });
    }

    public void Show(ILocalizedString title)
    {
        Title.LocalizedString = title;
        Object.IsActive = true;
        Tweener.PlayFromStart();
    }

    protected override void OnCreated() => Tweener.FinishedPlaying += _ => Object.IsActive = false;
}
