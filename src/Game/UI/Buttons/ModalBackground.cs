namespace Harborside.Game.UI;

/// <summary>Darkens what lies behind it, and keeps pointers away from there.</summary>
public sealed class ModalBackground : Component
{
    // Forwards it darkens, backwards it clears.
    private readonly Tweener _darken;

    public ModalBackground(SceneObject screen)
    {
        // What can't be seen at all lets pointers through, even for one frame.
        _darken = screen.Add(new Tweener(Tween.Fade(0.01f, 1).On(screen.Add(new Backdrop())).Over(0.15f, Ease.Linear)));
        _darken.FinishedPlaying += OnFinishedPlaying;
        screen.Add(this);
    }

    public void Show()
    {
        var isClearing = _darken is { IsPlaying: true, IsPlaybackReversed: true };
        if (Object.IsActiveInScene && !isClearing)
            return;
        Object.IsActive = true;
        _darken.PlayFromStart();
    }

    public void Hide()
    {
        if (Object.IsActiveInScene)
            _darken.TurnBack();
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
