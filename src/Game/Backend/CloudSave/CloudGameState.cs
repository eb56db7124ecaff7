using Harborside.Game.Persistence;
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
        if (!TavrinCloudSavingExtensions.TryDecompressSaveData(SaveGameBlob, out var saveData))
            return;
        StorageController.StringToStorage(saveData, out var town);
        HasNewerFormat = Migrator.IsFromNewerGame(town.GetStorageDict(StorageController.GameRootKey));
    }

    /// <summary>Whether a newer game has written the save in a format that this one can't read.</summary>
    public bool HasNewerFormat { get; }
}
