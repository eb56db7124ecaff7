using Harborside.Game.Persistence;

namespace Harborside.Game.UsageAnalytics;

public enum ConsentStatus
{
    Unknown = 0,
    Given = 1,
    Denied = 2,
}

/// <summary>The player's answer to the question about analytics, with IDs that tell the server to whom it belongs.</summary>
/// <param name="Timestamp">When the player answered.</param>
public sealed record ConsentData(ConsentStatus Status, DateTime Timestamp, ConsentIds Ids) : ICanSerialize
{
    private const string StatusKey = "Status", TimestampKey = "Timestamp", IdsKey = "Ids";

    public ConsentData(SaveObject node)
        : this(node.GetEnum(StatusKey, ConsentStatus.Unknown), node.Get(TimestampKey, DateTime.MinValue), new ConsentIds(node.GetStorageDict(IdsKey)))
    {
    }

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        node.SetEnum(StatusKey, Status);
        node.Set(TimestampKey, Timestamp);
        node.Set(IdsKey, Ids);
        return node;
    }
}

/// <param name="SaveId">The ID of the player's town; empty before its first save.</param>
/// <param name="HaldenFriendCode">The code that the player gives to the support team; empty until the player has an account.</param>
public sealed record ConsentIds(string InstallId, string SaveId, string HaldenFriendCode) : ICanSerialize
{
    private const string InstallIdKey = "InstallId", SaveIdKey = "SaveId", HaldenFriendCodeKey = "HaldenFriendCode";

    public ConsentIds(SaveObject node)
        : this(node.Get(InstallIdKey, ""), node.Get(SaveIdKey, ""), node.Get(HaldenFriendCodeKey, ""))
    {
    }

    public SaveObject Serialize()
    {
        var node = new SaveObject();
        node.Set(InstallIdKey, InstallId);
        node.Set(SaveIdKey, SaveId);
        node.Set(HaldenFriendCodeKey, HaldenFriendCode);
        return node;
    }
}
