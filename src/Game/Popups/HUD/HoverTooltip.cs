using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Says in a sentence what a picture means, while the mouse rests on it. Fingers press to find out.</summary>
public sealed class HoverTooltip(Func<UIText> getText) : Component, IPointerEnter, IPointerExit
{
    private const float RestSeconds = 0.45f, LongestSeconds = 12, TextWidth = 380;

    private HUDHint? _hint;

    public static T On<T>(T view, UIText text)
        where T : Component =>
        On(view, () => text);

    /// <param name="getText">Asked each time, for what changes.</param>
    public static T On<T>(T view, Func<UIText> getText)
        where T : Component
    {
        view.Object.Add(new HoverTooltip(getText));
        return view;
    }

    /// <summary>It is in the way of something.</summary>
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
        // What came by itself makes room for what he wants to know now.
        if (HUDHint.IsAsking)
            return;
        _hint?.Object.Destroy();
        _hint = new HUDHint(this, CreateWords(getText()), LongestSeconds);
        _hint.Open(isPassing: true);
    }

    // Names stand in one line.
    private static QVBText CreateWords(UIText text)
    {
        var words = Build.Strong(text);
        return words.Object.GetLayoutSize(Axis.Horizontal).Preferred > TextWidth ? words.Wrapped().Wide(TextWidth) : words;
    }
}
