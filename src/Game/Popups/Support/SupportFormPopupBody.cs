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
    private Action<bool>? _closeCallback;

    /// <param name="user">None on the title screen, where nobody knows yet who the player is.</param>
    public SupportFormPopupBody(User? user)
    {
        _user = user;
        InputField.Changed += _ => ShowProgress();
        SendButton.Clicked += Send;
        Window = Build.Window("contact_us", Tone.Blue, Build.Column(Build.Tight, InputField, _count), SendButton, width: Build.Narrow);
        Window.Object.Add(this);
    }

    public WindowView Window { get; }

    public QVBButton SendButton { get; } = Build.Button("support_form.send", icon: "mail");

    public InputField InputField { get; } = Build.Input("support_form.hint", MostCharacters, hasLines: true).High(300);

    private bool InputMeetsMinimumRequirements => InputField.Text.Trim().Length >= MinimumInputLength;

    /// <param name="closeCallback">How the popup around it closes: at once, or with its animation.</param>
    public void Show(Action<bool> closeCallback)
    {
        _closeCallback = closeCallback;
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
        Application.Current.Desktop.Open(QVBGameConstants.GetSupportEmailString(player, InputField.Text.Trim()));
        _closeCallback?.Invoke(true);
    }
}
