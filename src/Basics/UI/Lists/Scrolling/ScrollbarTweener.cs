using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Shows a scroll bar while its list moves, and fades it out afterwards. While it is invisible, it can't be clicked.</summary>
public sealed class ScrollbarTweener : Component
{
    private readonly ScrollView _scrollRect;
    private readonly bool _startHidden;
    private readonly CanvasGroup _canvasGroup = new();
    private readonly Tweener _tweener = new(Tween.Fade(1, 0).After(1.2f).Over(0.4f));
    private Vector2 _position;

    /// <param name="startHidden">Whether the bar is invisible until the player scrolls for the first time.</param>
    public ScrollbarTweener(ScrollBar bar, bool startHidden = true)
    {
        (_scrollRect, _startHidden) = (bar.View, startHidden);
        bar.Object.Add(_canvasGroup);
        bar.Object.Add(_tweener).FinishedPlaying += _ => Hide();
        bar.Object.Add(this);
    }

    protected override void OnCreated() => _scrollRect.Scrolled += OnScrolled;

    protected override void OnEnabled()
    {
        if (_startHidden)
            Hide();
        else
            Show();
    }

    protected override void OnDestroyed() => _scrollRect.Scrolled -= OnScrolled;

    // The view also raises its event when its content has got another length.
    private void OnScrolled()
    {
        var position = _scrollRect.Content.AnchoredPosition;
        if (position != _position)
            Show();
        _position = position;
    }

    private void Show()
    {
        _canvasGroup.BlocksPointers = true;
        _tweener.PlayFromStart();
    }

    private void Hide()
    {
        _canvasGroup.BlocksPointers = false;
        _tweener.StopAndReset(resetToEnd: true);
    }
}
