using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A row of HUD regions that can be folded up with its arrow. Regions that requests hide stay hidden when it unfolds.</summary>
public sealed class UIFoldout(IReadOnlyList<HUDRegion> regions, QVBButton arrow) : Component
{
    private bool _isOn = true;

    protected override void OnFirstFrame()
    {
        arrow.Clicked += Toggle;
        foreach (var region in regions)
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
        arrow.Content!.Transform.Rotation = _isOn ? 90 : -90;
        foreach (var region in regions)
            region.Object.IsActive = _isOn && region.CanShow;
    }
}
