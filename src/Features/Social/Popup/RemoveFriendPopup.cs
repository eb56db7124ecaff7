using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <param name="profileData">The profile of the friend.</param>
/// <param name="friend">The friend to remove. Without one, the popup shows a player without a name.</param>
/// <param name="onConfirm">Called when the player confirms; it ends the friendship.</param>
/// <param name="onCancel">Called when the player keeps the friend.</param>
public sealed class RemoveFriendPopupRequest(ProfileData profileData, Friend? friend, Action? onConfirm, Action? onCancel = null)
    : PopupRequest(PopupDismissableType.All)
{
    public ProfileData ProfileData => profileData;

    public Friend? Friend => friend;

    public Action? OnConfirm => onConfirm;

    public Action? OnCancel => onCancel;
}

/// <summary>Asks for confirmation before a friend is removed. It shows the avatar and level too, because names aren't unique.</summary>
public sealed class RemoveFriendPopup : Popup<RemoveFriendPopupRequest>
{
    private const string UnknownName = "Player";

    private const float PortraitSize = 200;

    private readonly AvatarView _avatar = new(PortraitSize);
    private readonly IconLabel _level = Build.Star(default, 74);

    public RemoveFriendPopup(GameStage stage)
    {
        (RemoveButton, var keep) = (Build.Button("remove_friend", Tone.Red), Build.Button("keep_friend"));
        RemoveButton.Clicked += () => Answer(Request!.OnConfirm);
        keep.Clicked += () => Answer(Request!.OnCancel);
        this.In(Build.PopupFrame(
            "friends",
            Tone.Blue,
            Build.Column(Build.Near, _avatar.With(_level, 0.06f, 0.06f).Centred(), Build.Strong("remove_friend_text").Middle().Wrapped()),
            Build.Row(Build.Near, RemoveButton, keep),
            width: Build.Narrow));
    }

    public override string AnalyticsScreenName => "remove_friend";

    public QVBButton RemoveButton { get; }

    protected override void OnPopupOpen(RemoveFriendPopupRequest request)
    {
        Window!.Header.SetTitle(Localization.Literal(request.Friend is { DisplayName: { Length: > 0 } name } ? name : UnknownName));
        _avatar.UpdateVisuals(request.ProfileData);
        _level.Words!.LocalizedString = Localization.Integer(request.Friend?.XPLevel ?? 1);
    }

    private void Answer(Action? action)
    {
        action?.Invoke();
        OnCloseClicked();
    }
}
