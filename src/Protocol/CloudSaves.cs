using System.Text.Json.Serialization;

namespace Harborside.Protocol;

public sealed record TavrinCloudSaveData
{
    public string GameId { get; init; } = "";

    public string GameVersion { get; init; } = "";

    public string OwnerMasterAccountId { get; init; } = "";

    public int PlayerLevel { get; init; }

    public string DisplayName { get; init; } = "";

    /// <summary>Identifies the town; stays the same from its first save on.</summary>
    public string SaveGuid { get; init; } = "";

    /// <summary>Identifies this single save of the town.</summary>
    public string SaveStateGuid { get; init; } = "";

    public long PushedTimeStampMillis { get; init; }

    /// <summary>The save string, compressed by <see cref="TavrinStringCompression"/>.</summary>
    public string GamePayloadBase64 { get; init; } = "";

    public string LastPushedDeviceId { get; init; } = "";

    [JsonIgnore]
    public DateTimeOffset PushedDateTime => DateTimeOffset.FromUnixTimeMilliseconds(PushedTimeStampMillis);
}

public sealed record TavrinGetCloudStorageResponse : TavrinBaseAPIResponse
{
    public TavrinCloudSaveData? CloudSaveData { get; init; }

    /// <summary>Whether another device has taken over the town from the requesting one.</summary>
    public bool IsPlayedElsewhere { get; init; }

    /// <summary>
    /// Whether the device that played before still has to upload its last changes. Then it is worth requesting the save again in a moment.
    /// </summary>
    public bool IsOnItsWay { get; init; }

    /// <summary>
    /// The newest save that came from the requesting device, or the one that it has now if another device uploaded that. Empty if there is
    /// neither.
    /// </summary>
    public string DeviceSaveStateGuid { get; init; } = "";

    /// <summary>Whether the town on the requesting device belongs to another player.</summary>
    public bool IsSomebodyElses { get; init; }

    /// <summary>
    /// The account to which the town on the requesting device belongs. If it was linked to another one since, this is that other one. Empty if the town
    /// belongs to no account.
    /// </summary>
    public string TownOwnerId { get; init; } = "";

    /// <summary>The accounts that were linked to the one of the player. Their towns may wait on the requesting device.</summary>
    public IReadOnlyList<string> LinkedUserIds { get; init; } = [];
}

/// <summary>States whether the town is still played on the requesting device.</summary>
public sealed record TavrinKeepTurnResponse : TavrinBaseAPIResponse
{
    public bool IsPlayedElsewhere { get; init; }

    /// <summary>Whether the other device is waiting for the last changes of this one.</summary>
    public bool IsAwaited { get; init; }
}

public sealed record TavrinGetCloudStoragesResponse : TavrinBaseAPIResponse
{
    /// <summary>The newest first. Archived saves come without their payloads.</summary>
    public IReadOnlyList<TavrinCloudSaveData> CloudSaves { get; init; } = [];
}
