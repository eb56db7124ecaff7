using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Where the player writes to us. The message goes into the player's own mail program.</summary>
public sealed class SupportFormPopupBody : Component
{
    private const int MinimumInputLength = 50, MostCharacters = 1000;

    private User? _user;
    private Action<bool>? _closeCallback;

    public required WindowView Window { get; init; }

    public required QVBButton SendButton { get; init; }

    public required InputField InputField { get; init; }

    public required QVBText CharacterCountLabel { get; init; }

    private bool InputMeetsMinimumRequirements => InputField.Text.Trim().Length >= MinimumInputLength;

    public static SupportFormPopupBody Create()
    {
        var message = Build.Input("support_form.hint", MostCharacters, hasLines: true).High(300);
        var count = Build.Small().Quiet().AtEnd();
        var send = Build.Button("support_form.send", icon: "mail");
        var window = Build.Window("contact_us", Tone.Blue, Build.Column(Build.Tight, message, count), send, width: Build.Narrow);
        var body = window.Object.Add(new SupportFormPopupBody
        {
            Window = window,
            SendButton = send,
            InputField = message,
            CharacterCountLabel = count,
        });
        message.Changed += _ => body.ShowProgress();
        send.Clicked += body.Send;
        return body;
    }

    public void Initialize(User? user) => _user = user;

    /// <param name="closeCallback">How the popup around it closes: at once, or with its animation.</param>
    public void Show(Action<bool> closeCallback)
    {
        _closeCallback = closeCallback;
        ShowProgress();
    }

    private void ShowProgress()
    {
        SendButton.IsInteractable = InputMeetsMinimumRequirements;
        CharacterCountLabel.LocalizedString =
            Localization.Format("{0}/{1}", Localization.Integer(InputField.Text.Length), Localization.Integer(InputField.CharacterLimit));
    }

    private void Send()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (!InputMeetsMinimumRequirements)
            return;
        Application.Current.Desktop.Open(QVBGameConstants.GetSupportEmailString(User.GetUserKey(_user), InputField.Text.Trim()));
        _closeCallback?.Invoke(true);
    }
}
