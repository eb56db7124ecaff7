using System.Text.Json.Serialization;

namespace Harborside.Protocol;

public enum EGameFriendStatus
{
    None = -1,
    Unknown = 0,
    OutgoingPending = 1,
    IncomingPending = 2,
    Friends = 3,
}

/// <summary>Another player, and how they are related to the requesting one.</summary>
public sealed record TavrinGameFriend
{
    public string DisplayName { get; init; } = "";

    public int XPLevel { get; init; }

    public string UserId { get; init; } = "";

    public EGameFriendStatus FriendStatus { get; init; }

    /// <summary>The gifts between both players, in both directions.</summary>
    public IReadOnlyList<TavrinGameGift> Gifts { get; init; } = [];
}

public sealed record TavrinGameGift
{
    public string GiftId { get; init; } = "";

    public string InitiatorUserId { get; init; } = "";

    public string TargetUserId { get; init; } = "";

    /// <summary>The kind of gift, which the game defines.</summary>
    public string GiftType { get; init; } = "";

    /// <summary>Unix seconds.</summary>
    public long CreationTimeStamp { get; init; }

    public bool Redeemed { get; init; }

    [JsonIgnore]
    public DateTime CreationDateTime => DateTimeOffset.FromUnixTimeSeconds(CreationTimeStamp).UtcDateTime;
}

public sealed record GetGameFriendsListResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<TavrinGameFriend> Friends { get; init; } = [];
}

public sealed record GetGameFriendsSuggestionResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<TavrinGameFriend> SuggestedFriends { get; init; } = [];
}

public sealed record GetGameFriendsInviteCodeResponse : TavrinBaseAPIResponse
{
    public string InviteCode { get; init; } = "";
}

public sealed record SendGameFriendRequestResponse : TavrinBaseAPIResponse
{
    public TavrinGameFriend? GameFriend { get; init; }
}

public sealed record AcceptGameFriendRequestResponse : TavrinBaseAPIResponse
{
    public TavrinGameFriend? GameFriend { get; init; }
}

public sealed record DeclineGameFriendRequestResponse : TavrinBaseAPIResponse
{
    public string FriendUserId { get; init; } = "";
}

public sealed record CancelGameFriendRequestResponse : TavrinBaseAPIResponse
{
    public string FriendUserId { get; init; } = "";
}

public sealed record DeleteGameFriendResponse : TavrinBaseAPIResponse
{
    public string DeletedFriendUserId { get; init; } = "";
}

public sealed record SendGiftToUserIdRequestResponse : TavrinBaseAPIResponse
{
    public TavrinGameFriend? GameFriend { get; init; }

    public string SentGiftType { get; init; } = "UNKNOWN";
}

public sealed record RedeemGiftRequestResponse : TavrinBaseAPIResponse
{
    public TavrinGameFriend? GameFriend { get; init; }

    public string RedeemedGiftId { get; init; } = "";
}

public sealed record RedeemGiftsRequestResponse : TavrinBaseAPIResponse
{
    public IReadOnlyList<TavrinGameFriend> GameFriends { get; init; } = [];

    public IReadOnlyList<string> RedeemedGiftIds { get; init; } = [];
}
