using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Places popups on the screen, and gives them their opening and closing animations.</summary>
public static class PopupExtensions
{
    /// <summary>Gives a popup its frame, whose red button closes the popup.</summary>
    /// <param name="onClose">Called by the red button instead of closing the popup.</param>
    public static T In<T>(this T popup, PopupFrame window, Action? onClose = null)
        where T : BasePopup
    {
        if (window.CloseButton != null)
            window.CloseButton.Clicked += onClose ?? popup.OnCloseClicked;
        popup.Window = window;
        var pieces = window.Object.GetInChildren<FrameViewWithHeader>().Prepend<Component>(window.Header);
        return popup.InMiddle(window, window.HasTabs ? PopupLayout.TabWidth : 0, TweenPresets.Dropping(pieces));
    }

    /// <summary>Shows a popup without a frame in the middle of the screen.</summary>
    public static T In<T>(this T popup, Component view)
        where T : BasePopup =>
        popup.InMiddle(view, 0, []);

    /// <summary>Shows a popup at the lower edge of the screen, so that the player still sees the town.</summary>
    public static T AtBottom<T>(this T popup, Component view, float height = Build.Far)
        where T : BasePopup
    {
        var screen = new SceneObject(typeof(T).Name, new UIRect());
        screen.Rect.Fill();
        screen.Add(popup);
        popup.Over(view, 0.5f, 1, down: -height);
        return popup.With(
            [
                Tween.Shift(new Vector2(0, -120), Vector2.Zero).On(view).Over(0.18f, Ease.BackOut),
                Tween.Fade(0, 1).On(view).Over(0.1f, Ease.Linear),
            ],
            Tween.Fade(1, 0).On(view).Over(0.11f, Ease.In));
    }

    /// <summary>Shows a popup as a full-screen celebration, whose pieces appear one after the other.</summary>
    public static T In<T>(this T popup, CelebrationBackground celebration, params IEnumerable<Component> pieces)
        where T : BasePopup
    {
        celebration.Object.Add(popup);
        return popup.With(
            [Tween.Fade(0, 1).On(celebration).Over(0.15f, Ease.Linear), .. TweenPresets.Popping(pieces)],
            Tween.Fade(1, 0).On(celebration).Over(0.11f, Ease.In));
    }

    private static T InMiddle<T>(this T popup, Component view, float beside, IEnumerable<TweenerTrackBase> more)
        where T : BasePopup
    {
        var screen = new SceneObject(typeof(T).Name, new UIRect());
        screen.Rect.Fill();
        screen.Add(popup);
        screen.Add(new PopupPlacement { Beside = beside });
        view.Object.SetParent(screen);
        return popup.With(
            [Tween.Scale(0.92f, 1).On(view).Over(0.18f, Ease.BackOut), Tween.Fade(0, 1).On(view).Over(0.1f, Ease.Linear), .. more],
            Tween.Scale(1, 0.96f).On(view).Over(0.11f, Ease.In),
            Tween.Fade(1, 0).On(view).Over(0.11f, Ease.In));
    }

    private static T With<T>(this T popup, IEnumerable<TweenerTrackBase> opening, params IEnumerable<TweenerTrackBase> closing)
        where T : BasePopup
    {
        popup.OpenTweener = popup.Object.Add(new Tweener(opening));
        popup.CloseTweener = popup.Object.Add(new Tweener(closing));
        return popup;
    }
}
