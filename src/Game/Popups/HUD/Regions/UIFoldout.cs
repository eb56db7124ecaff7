using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A rail of HUD regions that folds up behind its arrow. What can't be shown stays away when it unfolds.</summary>
public sealed class UIFoldout : Component
{
    public required IReadOnlyList<HUDRegion> Regions { get; init; }

    public required QVBButton ArrowButton { get; init; }

    public bool IsOn { get; private set; } = true;

    public void SetFoldoutState(bool isOn)
    {
        if (isOn != IsOn)
            Toggle();
    }

    protected override void OnFirstFrame()
    {
        ArrowButton.Clicked += Toggle;
        foreach (var region in Regions)
            region.HudRegionUpdated += (_, _) => UpdateContent();
        UpdateContent();
    }

    private void Toggle()
    {
        AudioManager.PlayClip(IsOn ? Clip.PopupClose : Clip.PopupOpen);
        IsOn = !IsOn;
        UpdateContent();
    }

    private void UpdateContent()
    {
        ArrowButton.Content!.Transform.Rotation = IsOn ? 90 : -90;
        foreach (var region in Regions)
            region.Object.IsActive = IsOn && region.CanShow;
    }
}
