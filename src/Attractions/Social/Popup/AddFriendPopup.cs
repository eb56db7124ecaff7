using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

public sealed class AddFriendPopupRequest() : PopupRequest(PopupDismissableType.All);

/// <summary>Players find each other by their codes: here one gives his own away, and types that of another.</summary>
public sealed class AddFriendPopup : Popup<AddFriendPopupRequest>, IPopupTemplate
{
    private const int CodeLength = 8;

    private PopupManager _popupManager = null!;
    private FriendsModule _friends = null!;

    public required InputField CodeField { get; init; }

    public required QVBText OwnCode { get; init; }

    public required QVBButton ShareButton { get; init; }

    public required QVBButton SendButton { get; init; }

    public override string AnalyticsScreenName => "add_friend";

    public static Popup Create()
    {
        var (field, ask) = (Build.Input("friend_code_hint", characterLimit: CodeLength + 4), Build.Button("add_friend"));
        var (code, share) = (Build.Heading(), Build.Little("copy_code"));
        var popup = new AddFriendPopup { CodeField = field, OwnCode = code, ShareButton = share, SendButton = ask };
        field.Changed += _ => popup.ShowState();
        field.Submitted += _ => popup.Ask();
        ask.Clicked += popup.Ask;
        share.Clicked += popup.Share;
        return popup.In(Build.Window(
            "have_a_code",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Column(Build.Tight, Build.Body("friend_code_text").Wrapped(), field),
                Build.Section("your_friend_code", Build.Line(Build.Icon("postcard", 54), code, share).High(84))),
            ask,
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_popupManager, _friends) = (stage.Game.PopupManager, stage.Game.Get<SocialFeaturesManager>().FriendsModule);
        _friends.StateChangedEvent += ShowState;
    }

    protected override void OnPopupOpen(AddFriendPopupRequest request)
    {
        CodeField.Text = "";
        ShareButton.Texts[0].LocalizedString = Localization.Key("copy_code");
        ShowState();
    }

    protected override void OnDestroyed()
    {
        _friends?.StateChangedEvent -= ShowState;
        base.OnDestroyed();
    }

    private void ShowState()
    {
        OwnCode.LocalizedString = _friends.FriendInviteCode is { } code ? Localization.Literal(code) : null;
        ShareButton.IsInteractable = _friends.FriendInviteCode != null;
        SendButton.IsInteractable = CodeField.Text.Trim().Length == CodeLength && _friends.State is TavrinFriendsState.Ready;
    }

    private void Share()
    {
        Application.Current.Desktop.ClipboardText = _friends.FriendInviteCode!;
        ShareButton.Texts[0].LocalizedString = Localization.Key("code_copied");
    }

    private void Ask()
    {
        if (SendButton.IsInteractable)
            _friends.InviteFriend(CodeField.Text.Trim(), OnSent);
    }

    private void OnSent()
    {
        ClosePopup();
        _popupManager.RequestInActiveSequence(new GenericPopupRequest("friend_suggestions")
            .SetTexts(Localization.Key("friends"), Localization.Key("friend_invite_sent")).SetLeftOkButton());
    }
}
