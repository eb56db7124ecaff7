namespace Harborside.Game.UI;

public enum VisibilityStatus
{
    /// <summary>Neither shown nor hidden yet.</summary>
    None = 0,
    Hidden = 1,
    AnimatingToShow = 2,
    Showing = 3,
    AnimatingToHide = 4,
}

/// <summary>
/// Shows and hides a view. Its tweener makes the view appear and, played backwards, disappear; without a tweener this happens at once. If
/// the direction changes during the animation, the new state is shown at once.
/// </summary>
public class VisibilityStateMachine : Component
{
    public Tweener? Tweener
    {
        get;
        init
        {
            field = value;
            value?.FinishedPlaying += OnTweenerFinishedPlaying;
        }
    }

    public VisibilityStatus VisibilityState
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            OnStateChanged(value);
        }
    }

    public bool IsVisible => VisibilityState is VisibilityStatus.AnimatingToShow or VisibilityStatus.Showing;

    public void Toggle(bool isVisible)
    {
        if (isVisible)
            Show();
        else
            Hide();
    }

    public void Show()
    {
        switch (VisibilityState)
        {
            case VisibilityStatus.AnimatingToHide:
            case VisibilityStatus.None or VisibilityStatus.Hidden when Tweener == null:
                ShowInstant();
                break;
            case VisibilityStatus.None or VisibilityStatus.Hidden:
                Object.IsActive = true;
                VisibilityState = VisibilityStatus.AnimatingToShow;
                Tweener.PlayFromStart();
                break;
        }
    }

    public virtual void Hide()
    {
        switch (VisibilityState)
        {
            case VisibilityStatus.AnimatingToShow:
            case VisibilityStatus.None or VisibilityStatus.Showing when Tweener == null:
                HideInstant();
                break;
            case VisibilityStatus.None or VisibilityStatus.Showing:
                VisibilityState = VisibilityStatus.AnimatingToHide;
                Tweener.PlayReverseFromEnd();
                break;
        }
    }

    public void ShowInstant()
    {
        VisibilityState = VisibilityStatus.Showing;
        Tweener?.StopAndReset(resetToEnd: true);
        Object.IsActive = true;
        OnShown();
    }

    public void HideInstant()
    {
        VisibilityState = VisibilityStatus.Hidden;
        Tweener?.StopAndReset();
        Object.IsActive = false;
        OnHidden();
    }

    protected virtual void OnStateChanged(VisibilityStatus state)
    {
    }

    /// <summary>Called when the view is completely visible.</summary>
    protected virtual void OnShown()
    {
    }

    /// <summary>Called when the view is completely hidden.</summary>
    protected virtual void OnHidden()
    {
    }

    // Deactivating the object, or a parent of it, also counts as hiding.
    protected override void OnDisabled()
    {
        if (VisibilityState != VisibilityStatus.Hidden)
            HideInstant();
    }

    private void OnTweenerFinishedPlaying(Tweener tweener)
    {
        if (tweener.IsPlaybackReversed)
            HideInstant();
        else
            ShowInstant();
    }
}
