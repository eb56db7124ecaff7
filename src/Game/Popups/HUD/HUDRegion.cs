using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A part of the HUD that hides while anything asks for it.</summary>
public sealed class HUDRegion : VisibilityStateMachine
{
    private bool _isShowing = true;

    /// <summary>Raised after each request, also when nothing changed; tells what is wanted.</summary>
    public event Action<HUDRegion, bool>? HudRegionUpdated;

    public required HUDRegionType HudRegionType { get; init; }

    public bool CanShow => _isShowing;

    public void ToggleRegion(bool isShowing, bool instant)
    {
        _isShowing = isShowing;
        UpdateVisibility(instant);
    }

    public void UpdateVisibility(bool instant)
    {
        switch (CanShow, IsVisible, instant)
        {
            case (true, false, true):
                ShowInstant();
                break;
            case (true, false, false):
                Show();
                break;
            case (false, true, true):
                HideInstant();
                break;
            case (false, true, false):
                Hide();
                break;
        }
        HudRegionUpdated?.Invoke(this, _isShowing);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        ShowInstant();
    }
}
