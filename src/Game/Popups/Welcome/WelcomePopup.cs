using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A popup of the title screen, which has no <see cref="PopupManager"/>: it opens and closes itself.</summary>
public abstract class WelcomePopup : BasePopup
{
    private PopupModalBackground _modalBackground = null!;
    private DoubleClickShield _shield = null!;
    private bool _isOpen;

    public override bool IsOpen => _isOpen;

    public void Initialize(PopupModalBackground modalBackground, DoubleClickShield shield)
    {
        (_modalBackground, _shield) = (modalBackground, shield);
        Initialize();
    }

    public virtual void Open()
    {
        _modalBackground.Show(this);
        _isOpen = true;
        OpenInternal();
        _shield.Raise();
    }

    public void Close(bool instant)
    {
        _modalBackground.Hide(this);
        _isOpen = false;
        CloseInternal(instant);
    }

    protected override void OnHandleCloseClicked()
    {
        AudioManager.PlayClip(Clip.PopupClose);
        Close(instant: false);
    }
}
