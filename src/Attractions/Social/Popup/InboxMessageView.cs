using Harborside.Game.Backend;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>A request to become friends, from either side, or a gift.</summary>
public sealed class InboxMessageView : Component
{
    public const float Height = 116;

    public static readonly Template<InboxMessageView> Template = new(Create);

    private const float ButtonWidth = 170;

    /// <summary>The player takes the gift or the friend.</summary>
    public event Action<InboxMessageElement>? AcceptedEvent;

    /// <summary>He doesn't want the friend, or no longer.</summary>
    public event Action<InboxMessageElement>? DeclinedEvent;

    public InboxMessageElement? Element { get; private set; }

    public required AvatarView Avatar { get; init; }

    public required QVBText DisplayName { get; init; }

    public required QVBText Text { get; init; }

    public required Image Icon { get; init; }

    public required TextBadge NewFlag { get; init; }

    public required QVBButton DeclineButton { get; init; }

    public required QVBButton AcceptButton { get; init; }

    public void Show(InboxMessageElement element, ProfileData profile, bool isNew)
    {
        Element = element;
        Avatar.Show(profile);
        DisplayName.LocalizedString = Localization.Literal(element.Friend.DisplayName);
        var isWaiting = element.Friend.FriendStatus is EGameFriendStatus.OutgoingPending;
        var (text, icon, accept) = element switch
        {
            { Gift.GiftType: FriendGiftType.NewFriend } => ("sent_new_friend_gift", "present", "collect"),
            { Gift: not null } => ("sent_help_gift", "present", "collect"),
            _ when isWaiting => ("has_not_answered", "clock", ""),
            _ => ("wants_to_be_friends", "friend", "accept_friend"),
        };
        Text.LocalizedString = Localization.Key(text);
        Icon.Sprite = Resources.Pictures[$"icon-{icon}"];
        NewFlag.Object.IsActive = isNew;
        DeclineButton.Object.IsActive = element.Gift == null;
        DeclineButton.Texts[0].LocalizedString = Localization.Key(isWaiting ? "undo_request" : "decline_friend");
        AcceptButton.Object.IsActive = !isWaiting;
        AcceptButton.Texts[0].LocalizedString = accept.Length > 0 ? Localization.Key(accept) : null;
    }

    private static InboxMessageView Create()
    {
        var (avatar, name, text, icon) = (AvatarView.Create(92), Build.Strong(), Build.Body().Quiet(), Build.Icon(size: 72));
        var (flag, decline, accept) = (Build.Flag("new"), Build.Button(tone: Tone.Gray).Wide(ButtonWidth), Build.Button().Wide(ButtonWidth));
        var row = Build.Line(avatar, Build.Column(0, name, text), icon.Centred(), decline.Centred(), accept.Centred()).With(flag, 0, 0, 54, 12);
        var view = row.Object.Add(new InboxMessageView
        {
            Avatar = avatar,
            DisplayName = name,
            Text = text,
            Icon = icon,
            NewFlag = flag,
            DeclineButton = decline,
            AcceptButton = accept,
        });
        decline.Clicked += () => view.DeclinedEvent?.Invoke(view.Element!);
        accept.Clicked += () => view.AcceptedEvent?.Invoke(view.Element!);
        return view;
    }
}
