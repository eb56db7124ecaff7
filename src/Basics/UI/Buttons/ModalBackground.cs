namespace Harborside.Game.UI;

/// <summary>Darkens everything behind a popup, and blocks clicks there.</summary>
public sealed class ModalBackground : Component
{
    // Darkens the background; played backwards, it clears it.
    private readonly Tweener _tweener;

    public ModalBackground(SceneObject screen)
    {
        // Begins at 0.01, because a completely transparent background wouldn't block clicks in the first frame.
        _tweener = screen.Add(new Tweener(Tween.Fade(0.01f, 1).On(screen.Add(new Backdrop())).Over(0.15f, Ease.Linear)));
        _tweener.FinishedPlaying += OnFinishedPlaying;
        screen.Add(this);
    }

    public void Show()
    {
        var isClearing = _tweener is { IsPlaying: true, IsPlaybackReversed: true };
        if (Object.IsActiveInScene && !isClearing)
            return;
        Object.IsActive = true;
        _tweener.PlayFromHere();
    }

    public void Hide()
    {
        if (Object.IsActiveInScene)
            _tweener.ReverseFromHere();
    }

    public void Toggle(bool show)
    {
        if (show)
            Show();
        else
            Hide();
    }

    private void OnFinishedPlaying(Tweener tweener)
    {
        if (tweener.IsPlaybackReversed)
            Object.IsActive = false;
    }
}
