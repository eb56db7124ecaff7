using Harborside.Protocol;

namespace Harborside.Game.Social;

public enum GameFriendType
{
    Friend = 0,
    Dummy = 1,
}

/// <summary>Another player, as the server last described him.</summary>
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

    /// <summary>Her profile, since she has no account that could tell it.</summary>
    public static TavrinGameProfile DummyProfile { get; } = new() { UserId = DummyUserId, DisplayName = DummyName, PlayerLevel = DummyLevel };

    public static bool IsDummyFriend(string userId) => userId == DummyUserId;

    /// <summary>Tessie lives in the game itself: everybody has a friend who can always be visited.</summary>
    public static Friend CreateDummyFriendModel() => new(new TavrinGameFriend
    {
        DisplayName = DummyName,
        XPLevel = DummyLevel,
        UserId = DummyUserId,
        FriendStatus = EGameFriendStatus.Friends,
    });
}
