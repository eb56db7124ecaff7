using System.Text.RegularExpressions;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class AddFriendPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Lets the player copy their own invite code, and enter that of another player to send a friend request.</summary>
public sealed partial class AddFriendPopup : Popup<AddFriendPopupRequest>
{
    private const int CodeLength = 8, MaxMessageLength = 200;

    private readonly PopupManager _popupManager;
    private readonly FriendsModule _friends;
    private readonly QVBText _ownCode = Build.Heading();
    private readonly QVBButton _shareButton = Build.SmallButton("copy_code"), _sendButton = Build.Button("add_friend");
    private readonly InputField _codeField = Build.Input("friend_code_hint", characterLimit: MaxMessageLength);

    public AddFriendPopup(GameStage stage)
    {
        (_popupManager, _friends) = (stage.Game.PopupManager, stage.Game.SocialFeaturesManager.FriendsModule);
        _codeField.Changed += OnCodeChanged;
        _codeField.Submitted += _ => SendRequest();
        _sendButton.Clicked += SendRequest;
        _shareButton.Clicked += Share;
        this.In(Build.PopupFrame(
            "have_a_code",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Column(Build.Tight, Build.Body("friend_code_text").Wrapped(), _codeField),
                Build.Section("your_friend_code", Build.Line(Build.Icon("postcard", 54), _ownCode, _shareButton).High(84))),
            _sendButton,
            width: Build.Narrow));
    }

    [GeneratedRegex(@"\b[A-HJ-NP-Z2-9]{8}\b", RegexOptions.RightToLeft)]
    private static partial Regex CodeInMessage { get; }

    public override string AnalyticsScreenName => "add_friend";

    protected override void OnPopupOpen(AddFriendPopupRequest request)
    {
        Listen(ShowState, on => _friends.StateChangedEvent += on, on => _friends.StateChangedEvent -= on);
        _codeField.Text = "";
        _shareButton.Texts[0].LocalizedString = Localization.Key("copy_code");
        ShowState();
    }

    // Players share their code in a message, which can be pasted as a whole.
    private void OnCodeChanged(string text)
    {
        if (text.Length > CodeLength && CodeInMessage.Match(text) is { Success: true } code)
            _codeField.Text = code.Value;
        else
            ShowState();
    }

    private void ShowState()
    {
        _ownCode.LocalizedString = _friends.FriendInviteCode is { } code ? Localization.Literal(code) : null;
        _shareButton.IsInteractable = _friends.FriendInviteCode != null;
        _sendButton.IsInteractable =
            _codeField.Text.Trim().Length == CodeLength && _friends is { MyUserId: not null, State: TavrinFriendsState.Ready };
    }

    private void Share()
    {
        NativeSharing.ShareText(Localization.Format(
            Localization.Key("please_add_me_as_friend_in_0_friend_id_1"), QVBUtilities.GameTitleLocalization,
            Localization.Literal(_friends.FriendInviteCode!)));
        _shareButton.Texts[0].LocalizedString = Localization.Key("code_copied");
    }

    private void SendRequest()
    {
        if (!_sendButton.IsInteractable)
            return;
        if (_codeField.Text.Trim().Equals(_friends.FriendInviteCode, StringComparison.OrdinalIgnoreCase))
        {
            _popupManager.RequestInActiveSequence(new GenericPopupRequest("friend_suggestions")
                .SetTexts(Localization.Key("friends"), Localization.Key("link_same_account")).SetLeftOkButton());
            return;
        }
        _friends.InviteFriend(_codeField.Text.Trim(), () =>
        {
            _popupManager.RequestInActiveSequence(
                FriendRequestButton.CreateSentPopup().SetLeftOkButton().SetDismissable(PopupDismissableType.None));
            _codeField.Text = "";
        });
    }
}
