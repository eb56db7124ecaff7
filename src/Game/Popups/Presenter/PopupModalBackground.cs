using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Dims what lies behind popups, as long as one of them wants it.</summary>
public sealed class PopupModalBackground : Component
{
    private readonly List<BasePopup> _popups = [];

    public required ModalBackground ModalBackground { get; init; }

    public static PopupModalBackground Create()
    {
        var screen = new SceneObject("Backdrop", new UIRect()) { IsActive = false };
        screen.Rect.Fill();
        var backdrop = screen.Add(new Backdrop());
        var darken = screen.Add(new Tweener(Tween.Fade(0, 1).On(backdrop).Over(0.15f, Ease.Linear)));
        var background = screen.Add(new PopupModalBackground
        {
            ModalBackground = screen.Add(new ModalBackground { ShowTweener = darken }),
        });
        screen.Add(new Button { TakesFocus = false }).Clicked += background.OnBackgroundClicked;
        return background;
    }

    public void Show(BasePopup popup)
    {
        _popups.Insert(0, popup);
        ModalBackground.Show();
    }

    public void Hide(BasePopup popup)
    {
        _popups.Remove(popup);
        if (_popups.Count == 0)
            ModalBackground.Hide();
    }

    /// <summary>Closes the newest popup, if it lets itself be closed like that.</summary>
    public void OnBackgroundClicked()
    {
        if (_popups.Count > 0)
            _popups[0].OnModalBackgroundClicked();
    }
}
