namespace Harborside.Game.UI;

/// <summary>Something that the game wants shown or not, and that follows only while its object is active.</summary>
public abstract class ActivatableBehaviour : Component
{
    private bool _isShowing;

    /// <summary>Whether it may be shown at the moment it is asked for.</summary>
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

    /// <summary>Also called whenever it wakes while it is wanted.</summary>
    protected abstract void ShowInternal();

    /// <summary>Also called whenever it falls asleep while it is wanted.</summary>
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
