using Harborside.Protocol;

namespace Harborside.Game.Social;

public enum GameFriendType
{
    Friend = 0,

    /// <summary>Tessie, who is part of the game.</summary>
    Dummy = 1,
}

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

    public GameFriendType FriendType => IsDummyFriend(UserId) ? GameFriendType.Dummy : GameFriendType.Friend;

    public bool IsRealFriend => FriendType is GameFriendType.Friend;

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
