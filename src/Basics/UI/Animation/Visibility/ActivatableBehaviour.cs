namespace Harborside.Game.UI;

/// <summary>
/// Remembers whether something should be shown, independently of whether its object is active. It is visible only if both are true.
/// </summary>
public abstract class ActivatableBehaviour : Component
{
    private bool _isShowing;

    /// <summary>Whether <see cref="Show"/> may show it at once.</summary>
    protected virtual bool CanShow => true;

    public void Show()
    {
        if (_isShowing)
            return;
        _isShowing = true;
        if (Object.IsActiveInScene && CanShow)
            ShowInternal();
    }

    public void Hide()
    {
        if (!_isShowing)
            return;
        _isShowing = false;
        HideInternal();
    }

    /// <summary>Called by <see cref="Show"/>, and when the object is activated while it should be shown.</summary>
    protected abstract void ShowInternal();

    /// <summary>Called by <see cref="Hide"/>, and when the object is deactivated while it should be shown.</summary>
    protected abstract void HideInternal();

    protected override void OnEnabled()
    {
        if (_isShowing)
            ShowInternal();
    }

    protected override void OnDisabled()
    {
        if (_isShowing)
            HideInternal();
    }
}
