using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>A cloud save that was read from the server.</summary>
/// <param name="SaveGameBlob">The compressed save string.</param>
public sealed record CloudGameState(
    string UserId, string DisplayName, int PlayerLevel, string GameVersion, string SaveGuid, string SaveStateGuid, string LastPushedDeviceId,
    DateTimeOffset PushedDateTime, string SaveGameBlob)
{
    public CloudGameState(TavrinCloudSaveData save)
        : this(
            save.OwnerMasterAccountId, save.DisplayName, save.PlayerLevel, save.GameVersion, save.SaveGuid, save.SaveStateGuid, save.LastPushedDeviceId,
            save.PushedDateTime, save.GamePayloadBase64)
    {
    }
}
