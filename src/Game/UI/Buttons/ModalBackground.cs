namespace Harborside.Game.UI;

/// <summary>Darkens what lies behind it, and keeps pointers away from there.</summary>
public sealed class ModalBackground : Component
{
    /// <summary>Forwards it darkens, backwards it clears.</summary>
    public required Tweener ShowTweener
    {
        get;
        init
        {
            field = value;
            value.FinishedPlaying += OnFinishedPlaying;
        }
    }

    public void Show()
    {
        var isClearing = ShowTweener is { IsPlaying: true, IsPlaybackReversed: true };
        if (Object.IsActiveInScene && !isClearing)
            return;
        Object.IsActive = true;
        ShowTweener.PlayFromStart();
    }

    public void Hide()
    {
        if (Object.IsActiveInScene)
            ShowTweener.PlayReverseFromEnd();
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
