using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A tooltip that explains a picture while the mouse rests on it. Doesn't react to touches.</summary>
public sealed class HoverTooltip(Func<UIText> getText) : Component, IPointerEnter, IPointerExit
{
    private const float RestSeconds = 0.45f, MaxSeconds = 12, TextWidth = 380;

    private HUDHint? _hint;

    public static T On<T>(T view, UIText text)
        where T : Component =>
        On(view, () => text);

    /// <param name="getText">Called each time, because the text may change.</param>
    public static T On<T>(T view, Func<UIText> getText)
        where T : Component
    {
        view.Object.Add(new HoverTooltip(getText));
        return view;
    }

    /// <summary>Hides the tooltip because it would cover something else.</summary>
    public void HideInstant()
    {
        this.CancelInvoke(Show);
        _hint?.HideInstant();
    }

    void IPointerEnter.OnPointerEnter(Pointer pointer)
    {
        if (pointer.Id == InputEvent.Mouse && !pointer.IsDown)
            this.Invoke(Show, RestSeconds, realTime: true);
    }

    void IPointerExit.OnPointerExit(Pointer pointer)
    {
        this.CancelInvoke(Show);
        _hint?.Hide();
    }

    private void Show()
    {
        // A tooltip doesn't replace a hint that the player has asked for.
        if (HUDHint.IsRequestedHintOpen)
            return;
        _hint?.Object.Destroy();
        _hint = new HUDHint(this, CreateWords(getText()), MaxSeconds);
        _hint.Open(isPassing: true);
    }

    // Short texts stay on one line.
    private static QVBText CreateWords(UIText text)
    {
        var words = Build.Strong(text);
        return words.Object.GetLayoutSize(Axis.Horizontal).Preferred > TextWidth ? words.Wrapped().Wide(TextWidth) : words;
    }
}
