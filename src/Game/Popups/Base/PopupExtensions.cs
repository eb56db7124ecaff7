using Harborside.Game.UI;

namespace Harborside.Game.Popups;

public static class PopupExtensions
{
    /// <summary>Gives a popup its window, whose red button closes it.</summary>
    /// <param name="onClose">What the red button does instead.</param>
    public static T In<T>(this T popup, WindowView window, Action? onClose = null)
        where T : BasePopup
    {
        if (window.CloseButton != null)
            window.CloseButton.Clicked += onClose ?? popup.OnCloseClicked;
        var beside = window.Object.Get<WindowLayout>()?.Tabs == null ? 0 : WindowLayout.TabWidth;
        return popup.InMiddle(window, beside, Tween.Shift(new(0, 12), default).On(window.Header).Over(0.14f, Ease.Out).After(0.04f));
    }

    /// <summary>Shows a popup that is no window. It springs into the middle of the screen and leaves softly.</summary>
    public static T In<T>(this T popup, Component view)
        where T : BasePopup =>
        popup.InMiddle(view, 0);

    private static T InMiddle<T>(this T popup, Component view, float beside, params ReadOnlySpan<TweenerTrack> more)
        where T : BasePopup
    {
        var screen = new SceneObject(typeof(T).Name, new UIRect());
        screen.Rect.Fill();
        screen.Add(popup);
        screen.Add(new WindowPlace { Beside = beside });
        view.Object.SetParent(screen);
        popup.OpenTweener = screen.Add(new Tweener(
        [
            Tween.Scale(0.92f, 1).On(view).Over(0.18f, Ease.BackOut),
            Tween.Fade(0, 1).On(view).Over(0.1f, Ease.Linear),
            .. more,
        ]));
        popup.CloseTweener = screen.Add(new Tweener(
            Tween.Scale(1, 0.96f).On(view).Over(0.11f, Ease.In),
            Tween.Fade(1, 0).On(view).Over(0.11f, Ease.In)));
        return popup;
    }
}
