using System.Text.Json.Serialization;

namespace Harborside.Protocol;

/// <summary>A town as the server keeps it.</summary>
public sealed record TavrinCloudSaveData
{
    public string GameId { get; init; } = "";

    public string GameVersion { get; init; } = "";

    public string OwnerMasterAccountId { get; init; } = "";

    public int PlayerLevel { get; init; }

    public string DisplayName { get; init; } = "";

    /// <summary>The town, from its first save on.</summary>
    public string SaveGuid { get; init; } = "";

    /// <summary>This one save of it.</summary>
    public string SaveStateGuid { get; init; } = "";

    public long PushedTimeStampMillis { get; init; }

    /// <summary>The save string, packed by <see cref="TavrinStringCompression"/>.</summary>
    public string GamePayloadBase64 { get; init; } = "";

    public string LastPushedDeviceId { get; init; } = "";

    [JsonIgnore]
    public DateTimeOffset PushedDateTime => DateTimeOffset.FromUnixTimeMilliseconds(PushedTimeStampMillis);
}

public sealed record TavrinGetCloudStorageResponse : TavrinBaseAPIResponse
{
    public TavrinCloudSaveData? CloudSaveData { get; init; }

    /// <summary>Another device has taken the town over since the one that asks.</summary>
    public bool IsPlayedElsewhere { get; init; }

    /// <summary>The device that had the town has yet to send what was done there last: it is worth asking again in a moment.</summary>
    public bool IsOnItsWay { get; init; }

    /// <summary>The newest save that came from the device that asks, or the one that it has now if another sent that; "" when there is neither.</summary>
    public string DeviceSaveStateGuid { get; init; } = "";

    /// <summary>The town on the device that asks belongs to another player.</summary>
    public bool IsSomebodyElses { get; init; }
}

/// <summary>Whether the town is still played on the device that asks.</summary>
public sealed record TavrinKeepTurnResponse : TavrinBaseAPIResponse
{
    public bool IsPlayedElsewhere { get; init; }

    /// <summary>The other device waits for what was done on this one last.</summary>
    public bool IsAwaited { get; init; }
}

public sealed record TavrinGetCloudStoragesResponse : TavrinBaseAPIResponse
{
    /// <summary>The newest first. Those in the drawer come without their payloads.</summary>
    public IReadOnlyList<TavrinCloudSaveData> CloudSaves { get; init; } = [];
}
