using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Where the player writes to us. The message goes into the player's own mail program.</summary>
public sealed class SupportFormPopupBody : Component
{
    private const int MinimumInputLength = 50, MostCharacters = 1000;

    private readonly User? _user;
    private readonly QVBText _count = Build.Small().Quiet().AtEnd();
    private readonly PaddingBox _noMail;
    private Action<bool>? _closeCallback;

    /// <param name="user">None on the title screen, where nobody knows yet who the player is.</param>
    public SupportFormPopupBody(User? user)
    {
        _user = user;
        InputField.Changed += _ => ShowProgress();
        SendButton.Clicked += Send;
        CopyButton.Clicked += Copy;
        var address = Localization.Literal(QVBGameConstants.PlatformSpecificSupportEmailAddress);
        _noMail = Build.Line(
            Build.Icon("warning", 54), Build.Strong(new UIText(Localization.Format(Localization.Key("support_form.no_mail"), address))).Wrapped(), CopyButton);
        Window = Build.PopupFrame("contact_us", Tone.Blue, Build.Column(Build.Tight, InputField, _count, _noMail), SendButton, width: Build.Narrow);
        Window.Object.Add(this);
    }

    public PopupFrame Window { get; }

    public QVBButton SendButton { get; } = Build.Button("support_form.send", icon: "mail");

    /// <summary>For who writes his mails elsewhere.</summary>
    public QVBButton CopyButton { get; } = Build.SmallButton();

    public InputField InputField { get; } = Build.Input("support_form.hint", MostCharacters, hasLines: true).High(300);

    private bool InputMeetsMinimumRequirements => InputField.Text.Trim().Length >= MinimumInputLength;

    /// <param name="closeCallback">How the popup around it closes: at once, or with its animation.</param>
    public void Show(Action<bool> closeCallback)
    {
        _closeCallback = closeCallback;
        _noMail.Object.IsActive = false;
        ShowProgress();
    }

    private void ShowProgress()
    {
        SendButton.IsInteractable = InputMeetsMinimumRequirements;
        _count.LocalizedString =
            Localization.Format("{0}/{1}", Localization.Integer(InputField.Text.Length), Localization.Integer(InputField.CharacterLimit));
    }

    private void Send()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (!InputMeetsMinimumRequirements)
            return;
        var player = _user is { FriendCode: not "" } ? _user.FriendCode : "unknown";
        if (Application.Current.Desktop.Open(QVBGameConstants.GetSupportEmailString(player, InputField.Text.Trim())))
        {
            _closeCallback?.Invoke(true);
            return;
        }
        CopyButton.Texts[0].LocalizedString = Localization.Key("copy_code");
        _noMail.Object.IsActive = true;
    }

    private void Copy()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Application.Current.Desktop.ClipboardText = QVBGameConstants.PlatformSpecificSupportEmailAddress;
        CopyButton.Texts[0].LocalizedString = Localization.Key("code_copied");
    }
}
