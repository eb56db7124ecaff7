using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A rail of HUD regions that folds up behind its arrow. What can't be shown stays away when it unfolds.</summary>
public sealed class UIFoldout : Component
{
    private bool _isOn = true;

    public required IReadOnlyList<HUDRegion> Regions { get; init; }

    public required QVBButton ArrowButton { get; init; }

    protected override void OnFirstFrame()
    {
        ArrowButton.Clicked += Toggle;
        foreach (var region in Regions)
            region.HudRegionUpdated += (_, _) => UpdateContent();
        UpdateContent();
    }

    private void Toggle()
    {
        AudioManager.PlayClip(_isOn ? Clip.PopupClose : Clip.PopupOpen);
        _isOn = !_isOn;
        UpdateContent();
    }

    private void UpdateContent()
    {
        ArrowButton.Content!.Transform.Rotation = _isOn ? 90 : -90;
        foreach (var region in Regions)
            region.Object.IsActive = _isOn && region.CanShow;
    }
}
