using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Another player: a friend, a suggested one, or one with an open friend request. A snapshot of the server's data.</summary>
public sealed class Friend(TavrinGameFriend friend)
{
    private const string DummyName = "Tessie", DummyUserId = "TESSIE";
    private const int DummyLevel = 75;

    public string DisplayName => friend.DisplayName;

    public int XPLevel => friend.XPLevel;

    public string UserId => friend.UserId;

    public EGameFriendStatus FriendStatus => friend.FriendStatus;

    public IReadOnlyList<FriendGift> Gifts { get; } = [.. friend.Gifts.Select(gift => new FriendGift(gift))];

    public bool IsRealFriend => !IsDummyFriend(UserId);

    /// <summary>The profile of the dummy friend, who has no account on the server.</summary>
    public static TavrinGameProfile DummyProfile { get; } = new() { UserId = DummyUserId, DisplayName = DummyName, PlayerLevel = DummyLevel };

    public static bool IsDummyFriend(string userId) => userId == DummyUserId;

    /// <summary>Creates Tessie, a friend who is part of the game, so that every player has somebody to visit.</summary>
    public static Friend CreateDummyFriendModel() => new(new TavrinGameFriend
    {
        DisplayName = DummyName,
        XPLevel = DummyLevel,
        UserId = DummyUserId,
        FriendStatus = EGameFriendStatus.Friends,
    });
}
