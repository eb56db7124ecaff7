using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Backend;

/// <summary>Signs the player in, or out if they are signed in. Can't be clicked while a sign-in is under way.</summary>
public sealed class SocialLoginButton : Component
{
    private readonly SocialLoginManager _manager;
    private readonly QVBButton _button;

    private SocialLoginButton(SocialLoginManager manager, QVBButton button)
    {
        (_manager, _button) = (manager, button);
        button.Clicked += OnClicked;
        Listen(UpdateVisuals, on => manager.StateChangedEvent += on, on => manager.StateChangedEvent -= on);
    }

    /// <summary>Gives a button this behaviour.</summary>
    public static QVBButton On(QVBButton button, GameStage stage)
    {
        button.Object.Add(new SocialLoginButton(stage.Game.SocialLoginManager, button));
        return button;
    }

    protected override void OnEnabled() => UpdateVisuals();

    private void OnClicked()
    {
        if (_manager.IsLoggedIn)
            _manager.Logout();
        else
            _manager.Login();
    }

    private void UpdateVisuals()
    {
        _button.IsInteractable = !_manager.IsBusy;
        ((Image)_button.Icons[0]).Sprite = Resources.Pictures[_manager.IsLoggedIn ? "icon-close" : "icon-check"];
        _button.Texts[0].LocalizedString = Localization.Key(_manager.IsLoggedIn ? "log_out" : "sign_in");
        _button.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(_manager.IsLoggedIn ? Tone.Red : Tone.Green)));
    }
}
