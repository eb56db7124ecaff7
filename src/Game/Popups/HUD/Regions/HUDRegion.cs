using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// A part of the HUD that is hidden while any request demands it. It is still visible while pictures fly to it, and until the player has
/// read the new amount.
/// </summary>
public sealed class HUDRegion(HUDRegionType type) : VisibilityStateMachine
{
    // From the arrival of the last picture. Includes the time in which the number counts up.
    private const float SecondsToRead = 1;

    private bool _isShowing = true;
    private double _showUntil;
    private IReadOnlyList<CurrencyAnimationTarget> _targets = [];

    /// <summary>Raised after each request, even if nothing has changed, with whether the region should be visible.</summary>
    public event Action<HUDRegion, bool>? HudRegionUpdated;

    public HUDRegionType HudRegionType => type;

    public bool CanShow =>
        _isShowing || Application.Current.Clock.RealTime < _showUntil || this.IsInvoking(OnAmountRead)
        || !_targets.None(target => target.IsFlyingObjectPlaying);

    /// <summary>Turns a view into a region.</summary>
    /// <param name="away">The direction and distance of its movement while it hides.</param>
    public static T Create<T>(HUDRegionType type, T view, Vector2 away)
        where T : Component
    {
        var tweener = new Tweener(new EdgeTweener(away).Over(0.18f, Ease.Out), Tween.Fade(0, 1).Over(0.18f, Ease.Out));

        // Many regions hide at once, just when a popup opens.
        view.Object.Add(new CanvasGroup { FadesSeparately = true });
        view.Object.Add(new HUDRegion(type) { Tweener = view.Object.Add(tweener) });
        return view;
    }

    /// <summary>Whether the region, or a view inside it, covers a part of the screen.</summary>
    /// <param name="area">In pixels.</param>
    public bool Covers(Rect area)
    {
        if (!IsVisible || !Object.IsActiveInScene)
            return false;
        var camera = Object.GetInParents<Canvas>()!.Camera!;
        if (camera.WorldToScreen(Object.Rect.GetWorldRect()).Overlaps(area))
            return true;

        // Without an enumerator, which would be allocated for each icon above the town in each frame.
        for (var index = 0; index < Object.Children.Count; index++)
        {
            var part = Object.Children[index];
            if (part.IsActive && camera.WorldToScreen(part.Rect.GetWorldRect()).Overlaps(area))
                return true;
        }
        return false;
    }

    public void ToggleRegion(bool isShowing, bool instant)
    {
        _isShowing = isShowing;
        UpdateVisibility(instant);
    }

    /// <summary>Shows the region for some time, even if a request hides it.</summary>
    public void ForceShowForDuration(float seconds)
    {
        _showUntil = Math.Max(_showUntil, Application.Current.Clock.RealTime + seconds);
        UpdateVisibility(instant: false);
        this.CancelInvoke(OnForcedTimeOver);
        this.Invoke(OnForcedTimeOver, (float)(_showUntil - Application.Current.Clock.RealTime), realTime: true);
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
        FireHudRegionUpdated();
    }

    public void FireHudRegionUpdated() => HudRegionUpdated?.Invoke(this, _isShowing);

    protected override void OnCreated()
    {
        _targets = [.. Object.GetInChildren<CurrencyAnimationTarget>()];
        foreach (var target in _targets)
            target.FlyingCurrencyPlayingChangedEvent += OnFlyingCurrencyPlayingChanged;
        ShowInstant();
    }

    private void OnFlyingCurrencyPlayingChanged(bool isPlaying)
    {
        this.CancelInvoke(OnAmountRead);
        if (!isPlaying && Object.IsActiveInScene)
            this.Invoke(OnAmountRead, SecondsToRead, realTime: true);
        else
            UpdateVisibility(instant: false);
    }

    private void OnForcedTimeOver()
    {
        _showUntil = 0;
        UpdateVisibility(instant: false);
    }

    private void OnAmountRead() => UpdateVisibility(instant: false);
}
