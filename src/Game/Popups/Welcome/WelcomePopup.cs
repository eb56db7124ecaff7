using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A popup of the title screen, which has no <see cref="PopupManager"/>: it opens and closes itself.</summary>
public abstract class WelcomePopup(PopupModalBackground modalBackground) : BasePopup
{
    private bool _isOpen;

    public override bool IsOpen => _isOpen;

    public virtual void Open()
    {
        modalBackground.Show(this);
        _isOpen = true;
        OpenInternal();
    }

    public void Close(bool instant)
    {
        modalBackground.Hide(this);
        _isOpen = false;
        CloseInternal(instant);
    }

    protected override void OnHandleCloseClicked()
    {
        AudioManager.PlayClip(Clip.PopupClose);
        Close(instant: false);
    }
}
