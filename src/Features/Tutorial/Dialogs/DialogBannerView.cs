using Harborside.Game.UI;

namespace Harborside.Game.Tutorial;

/// <summary>A banner with the title of a dialog, which stays until the dialog ends.</summary>
public sealed class DialogBannerView : Component
{
    private readonly QVBText _title = Build.Title();
    private readonly Tweener _tweener;

    public DialogBannerView()
    {
        var banner = Build.Banner(_title);
        banner.Object.IsActive = false;
        _tweener = banner.Object.Add(new Tweener(Tween.Scale(0.6f, 1).Over(0.25f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f), Tween.Delay(1)));
        _tweener.FinishedPlaying += OnFinishedPlaying;
        banner.Object.Add(this);
    }

    /// <summary>Raised when the player has had time to read the title.</summary>
    public event Action? BannerTweenFinishedPlayingEvent;

    public void Show(ILocalizedString title, TextStyleType style)
    {
        _title.LocalizedString = title;
        _title.ApplyStyle(style);
        Object.IsActive = true;
        _tweener.PlayFromStart();
    }

    public void Hide()
    {
        if (Object.IsActive)
            _tweener.PlayReverseFromEnd();
    }

    private void OnFinishedPlaying(Tweener tweener)
    {
        if (tweener.IsPlaybackReversed)
            Object.IsActive = false;
        else
            BannerTweenFinishedPlayingEvent?.Invoke();
    }
}
