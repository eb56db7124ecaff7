using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>The names are sent and stored, so they must not change.</summary>
public enum FriendGiftType
{
    Unknown = -1,
    TrafficTurmoilSuccess = 0,
    TrafficTurmoilPartial = 1,
    CatchingCrooksSuccess = 2,
    CatchingCrooksPartial = 3,
    BurningBuildingsSuccess = 4,
    BurningBuildingsPartial = 5,
    NewFriend = 6,

    /// <summary>Left at a friend building, whose identifier is the sub type.</summary>
    FriendBuildingInteraction = 7,
}

/// <summary>A gift from one player to another. It stays on the server until it is redeemed or expires.</summary>
public sealed class FriendGift
{
    private const char GiftSubTypeSeparator = '/';

    private readonly TavrinGameGift _gift;

    public FriendGift(TavrinGameGift gift)
    {
        _gift = gift;
        Redeemed = gift.Redeemed;
        var parts = gift.GiftType.Split(GiftSubTypeSeparator);
        GiftSubType = parts.Length > 1 ? parts[1] : null;
        GiftType = Enum.TryParse<FriendGiftType>(parts[0], out var type) && Enum.IsDefined(type) ? type : FriendGiftType.Unknown;
        if (GiftType is FriendGiftType.Unknown)
            Log.Warning($"Could not parse gift type: {gift.GiftType}");
    }

    public string GiftId => _gift.GiftId;

    public string InitiatorUserId => _gift.InitiatorUserId;

    public string TargetUserId => _gift.TargetUserId;

    public FriendGiftType GiftType { get; }

    public string? GiftSubType { get; }

    public DateTime CreationTimestampLocal => _gift.CreationDateTime.ToLocalTime();

    public bool Redeemed { get; internal set; }

    /// <summary>Returns the text that stands for type and sub type on the server.</summary>
    public static string GetText(FriendGiftType type, string? subType) => subType == null ? $"{type}" : $"{type}{GiftSubTypeSeparator}{subType}";
}
