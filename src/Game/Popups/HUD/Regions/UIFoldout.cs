using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// A row of HUD regions that can be folded up with its arrow. Regions that requests hide stay hidden when it unfolds. They appear before the
/// arrow turns, and disappear when it has turned.
/// </summary>
public sealed class UIFoldout : Component
{
    private readonly IReadOnlyList<HUDRegion> _regions;
    private readonly QVBButton _arrow;
    private readonly Tweener _rotateTweener;
    private bool _isOn = true;

    public UIFoldout(IReadOnlyList<HUDRegion> regions, QVBButton arrow)
    {
        (_regions, _arrow) = (regions, arrow);
        arrow.IsSwitch = true;
        _rotateTweener = arrow.Object.Add(new Tweener(Tween.Rotation(-90, 90).On(arrow.Content!).Over(0.2f, Ease.InOut)));
        _rotateTweener.StopAndReset(resetToEnd: true);
        _rotateTweener.FinishedPlaying += _ => UpdateContent();
    }

    /// <summary>Folds the row up or out, with a sound.</summary>
    public void SetFoldoutState(bool isOn)
    {
        if (isOn != _isOn)
            Toggle();
    }

    public void Toggle()
    {
        AudioManager.PlayClip(_isOn ? Clip.PopupClose : Clip.PopupOpen);
        SetState(!_isOn);
    }

    /// <summary>Folds the row up or out, without a sound.</summary>
    public void SetState(bool state)
    {
        _isOn = state;
        if (_isOn)
            _rotateTweener.PlayFromHere();
        else
            _rotateTweener.ReverseFromHere();
        UpdateContent();
    }

    protected override void OnFirstFrame()
    {
        _arrow.Clicked += Toggle;
        foreach (var region in _regions)
            region.HudRegionUpdated += (_, _) => UpdateContent();
        UpdateContent();
    }

    private void UpdateContent()
    {
        foreach (var region in _regions)
            region.Object.IsActive = (_isOn || _rotateTweener.IsPlaying) && region.CanShow;
    }
}
