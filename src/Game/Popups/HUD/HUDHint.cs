using System.Runtime.CompilerServices;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>
/// A hint below a part of the HUD, or above it if there is no space below. It closes after some time, or when another one opens.
/// </summary>
public sealed class HUDHint : VisibilityStateMachine, ILayoutController
{
    private const float Margin = 24, Gap = 34;

    private readonly Component _anchor;
    private readonly Surface _background;
    private readonly float _seconds;
    private float _tip;
    private bool _isAsked;

    /// <param name="anchor">The view to which the hint points.</param>
    /// <param name="seconds">The time until the hint closes.</param>
    public HUDHint(Component anchor, Component content, float seconds)
    {
        var frame = Build.Hint(content);
        _anchor = anchor;
        _background = frame.Object.Get<Surface>()!;
        _seconds = seconds;
        Placement.Of(frame).IgnoresLayout = true;
        frame.Object.IsActive = false;
        Tweener = frame.Object.Add(new Tweener(Tween.Scale(0.9f, 1).Over(0.16f, Ease.BackOut), Tween.Fade(0, 1).Over(0.1f)));
        frame.Object.Add(this);
    }

    public static bool IsAnyOpen => Shown.Exists() && Shown.IsVisible;

    /// <summary>Whether a hint is open that the player has asked for.</summary>
    public static bool IsRequestedHintOpen => IsAnyOpen && Shown!._isAsked;

    private static ref HUDHint? Shown => ref Application.Current.GetSingleton<StrongBox<HUDHint?>>().Value;

    bool ILayoutController.PlacesItself => true;

    /// <summary>Shows a hint that says why something isn't possible, or how to do it better.</summary>
    /// <param name="last">The previous hint of the caller, which is removed.</param>
    public static void Explain(Component anchor, ILocalizedString text, ref HUDHint? last)
    {
        const float seconds = 6, width = 400;
        last?.Object.Destroy();
        last = new HUDHint(anchor, Build.Strong(new UIText(text)).Wrapped().Wide(width), seconds);
        last.Open();
    }

    /// <summary>Shows the hint, in front of the whole HUD or popup.</summary>
    /// <param name="isPassing">Whether the hint opens by itself, like a tooltip. A hint that the player has asked for closes with the next
    /// press outside it, which also has its usual effect. The caller handles presses on the anchor.</param>
    public void Open(bool isPassing = false)
    {
        // While another HUD replaces this one, the hint would be invisible.
        if (!_anchor.Object.IsActiveInScene)
            return;
        if (Shown.Exists() && Shown != this)
            Shown.Hide();
        Shown = this;
        var screen = ((Component?)_anchor.Object.GetInParents<SafeAreaRect>() ?? _anchor.Object.GetInParents<Popup>())!.Object;
        Object.SetParent(screen);
        _isAsked = !isPassing;
        Show();
        this.CancelInvoke(Hide);
        this.Invoke(Hide, _seconds, realTime: true);
    }

    /// <summary>Closes the open hint, because something else is explained now.</summary>
    public static void HideCurrent()
    {
        if (IsAnyOpen)
            Shown!.Hide();
    }

    /// <summary>Closes the open hint if the player has asked for it. Returns whether there was one.</summary>
    public static bool TryClose()
    {
        if (!IsRequestedHintOpen)
            return false;
        Shown!.Hide();
        return true;
    }

    void ILayoutController.Measure(Axis axis)
    {
    }

    void ILayoutController.Place(Axis axis)
    {
        var (rect, container) = (Object.Rect, Object.Parent!.Rect);
        var anchor = _anchor.Object.Rect.GetWorldRect();
        var place = Rect.Between(container.ToLocal(anchor.Min), container.ToLocal(anchor.Max));
        var size = Object.GetLayoutSize(axis).Preferred;
        if (axis == Axis.Horizontal)
        {
            var left = QVBUtilities.Clamp(place.Centre.X - (size / 2), container.Rect.X + Margin, container.Rect.Right - Margin - size);
            var tip = Surfaces.FindTip(place.Centre.X - left, size);
            rect.AnchorMin = new(0, 1);
            rect.AnchorMax = new(0, 1);
            rect.Pivot = new(tip, 1);
            rect.SizeDelta = rect.SizeDelta with { X = size };
            rect.AnchoredPosition = rect.AnchoredPosition with { X = left - container.Rect.X + (tip * size) };
            _tip = TextDirection.IsRightToLeft ? 1 - tip : tip;
        }
        else
        {
            var isAbove = place.Y - Gap - size < container.Rect.Y;
            rect.Pivot = rect.Pivot with { Y = isAbove ? 0 : 1 };
            rect.SizeDelta = rect.SizeDelta with { Y = size };
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = (isAbove ? place.Top + Gap : place.Y - Gap) - container.Rect.Top };
            _background.Style = Surfaces.HintAt(_tip, pointsDown: isAbove);
        }
    }

    // The anchor may have been hidden while the hint is open.
    protected override void OnUpdate()
    {
        if (!_anchor.Object.IsActiveInScene)
            HideInstant();
        else if (_isAsked && IsPressedElsewhere())
            Hide();
    }

    protected override void OnHidden() => this.CancelInvoke(Hide);

    private bool IsPressedElsewhere() => Application.Current.Events.Pointers.Any(
        pointer => pointer.IsDown && !Object.Contains(pointer.Press.Object) && !_anchor.Object.Contains(pointer.Press.Object));
}
