using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A banner with the title of a dialog, which disappears before the first line.</summary>
public sealed class DialogBannerView : Component
{
    private const float Seconds = 1.4f;

    private readonly QVBText _title = Build.Title();
    private readonly Tweener _tweener;

    public DialogBannerView()
    {
        var banner = Build.Banner(_title);
        banner.Object.IsActive = false;
        _tweener = banner.Object.Add(new Tweener(
            Tween.Scale(0.6f, 1).Over(0.25f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f), Tween.Fade(1, 0).Over(0.2f).After(Seconds - 0.2f)));
        _tweener.FinishedPlaying += _ => Object.IsActive = false;
        banner.Object.Add(this);
    }

    public bool IsShowing => Object.IsActive;

    public void Show(ILocalizedString title)
    {
        _title.LocalizedString = title;
        Object.IsActive = true;
        _tweener.PlayFromStart();
    }
}
