using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A rail of HUD regions that folds up behind its arrow. What can't be shown stays away when it unfolds.</summary>
public sealed class UIFoldout : Component
{
    private Routine? _currentAnimationRoutine;

    public required IReadOnlyList<HUDRegion> Regions { get; init; }

    /// <summary>Points up while the rail is open.</summary>
    public required Component Arrow { get; init; }

    public required Tweener RotateTweener { get; init; }

    public bool IsOn { get; private set; }

    public void Toggle()
    {
        AudioManager.PlayClip(IsOn ? Clip.PopupClose : Clip.PopupOpen);
        SetState(!IsOn);
    }

    public void SetFoldoutState(bool isOn)
    {
        if (isOn != IsOn)
            Toggle();
    }

    protected override void OnFirstFrame()
    {
        SetState(IsOn);
        foreach (var region in Regions)
            region.HudRegionUpdated += OnHudRegionUpdated;
    }

    private void SetState(bool isOn)
    {
        _currentAnimationRoutine?.Stop();
        IsOn = isOn;
        _currentAnimationRoutine = StartRoutine(Animate(isOn));
    }

    private IEnumerator Animate(bool isOn)
    {
        Arrow.Transform.Rotation = isOn ? 0 : 180;
        if (isOn)
            SetContent(isOn);
        while (RotateTweener.IsPlaying)
            yield return null;
        if (!isOn)
            SetContent(isOn);
    }

    private void SetContent(bool isOn)
    {
        foreach (var region in Regions)
            region.Object.IsActive = isOn && region.CanShow;
    }

    private void OnHudRegionUpdated(HUDRegion region, bool isShowing)
    {
        if (IsOn)
            region.Object.IsActive = region.CanShow;
    }
}
