using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Dims everything behind the popups while at least one of them requests it.</summary>
public sealed class PopupModalBackground : Component
{
    private readonly List<BasePopup> _popups = [];

    private readonly ModalBackground _background;

    public PopupModalBackground()
    {
        var screen = new SceneObject("Backdrop", new UIRect()) { IsActive = false };
        screen.Rect.Fill();
        _background = new ModalBackground(screen);
        screen.Add(new Button { TakesFocus = false }).Clicked += OnBackgroundClicked;
        screen.Add(this);
    }

    public void Show(BasePopup popup)
    {
        _popups.Insert(0, popup);
        _background.Show();
    }

    public void Hide(BasePopup popup)
    {
        _popups.Remove(popup);
        if (_popups.Count == 0)
            _background.Hide();
    }

    /// <summary>Closes the newest popup, if it can be dismissed like this.</summary>
    public void OnBackgroundClicked()
    {
        if (_popups.Count > 0)
            _popups[0].OnModalBackgroundClicked();
    }
}
