using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>The form with which the player can contact the support. The message is sent with the player's own mail program.</summary>
public sealed class SupportFormPopupBody : Component
{
    private const int MinimumInputLength = 50, MaxCharacters = 1000;

    private readonly User? _user;
    private readonly QVBText _count = Build.Small().Quiet().AtEnd();
    private readonly PaddingBox _noMail;
    private Action<bool>? _closeCallback;

    /// <param name="user">Null on the title screen, where the player isn't known yet.</param>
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

    /// <summary>Copies the mail address, for players who don't use a mail program on this computer.</summary>
    public QVBButton CopyButton { get; } = Build.SmallButton();

    public InputField InputField { get; } = Build.Input("support_form.hint", MaxCharacters, hasLines: true).High(300);

    private bool InputMeetsMinimumRequirements => InputField.Text.Trim().Length >= MinimumInputLength;

    /// <param name="closeCallback">Closes the popup that contains this view. The parameter is true to close it without an
    /// animation.</param>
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
        var player = User.GetSupportCode(_user) is not "" and var code ? code : "unknown";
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
