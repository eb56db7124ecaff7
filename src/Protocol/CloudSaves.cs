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

    /// <summary>The player's islands for visitors. Only older saves contain them.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? VisitingDataPayloadBase64 { get; init; }

    /// <summary>Only in older saves.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public string? DeviceLastPushedSaveStateGuid { get; init; }

    [JsonIgnore]
    public DateTimeOffset PushedDateTime => DateTimeOffset.FromUnixTimeMilliseconds(PushedTimeStampMillis);
}

public sealed record TavrinGetCloudStorageResponse : TavrinBaseAPIResponse
{
    public TavrinCloudSaveData? CloudSaveData { get; init; }
}
