using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The newest save of each player.</summary>
internal sealed class SavesTable(Database database)
{
    public TavrinCloudSaveData? Find(string userId) => database.Read(
        "SELECT game_version, level, town, state, device, pushed, payload FROM saves WHERE user = $1", ReadSave, userId).SingleOrDefault();

    /// <summary>Finds the state, the device and the player's level in the save, without reading its payload.</summary>
    public (string State, string Device, int Level)? FindState(string userId) => database.Read<(string, string, int)?>(
        "SELECT state, device, level FROM saves WHERE user = $1", row => (row.GetString(0), row.GetString(1), row.GetInt32(2)), userId)
        .SingleOrDefault();

    public void Replace(string userId, TavrinCloudSaveData save, byte[] payload) => database.Write(
        "INSERT OR REPLACE INTO saves VALUES ($1, $2, $3, $4, $5, $6, $7, $8)",
        userId, save.GameVersion, save.PlayerLevel, save.SaveGuid, save.SaveStateGuid, save.LastPushedDeviceId, save.PushedTimeStampMillis, payload);

    private static TavrinCloudSaveData ReadSave(SqliteDataReader row) => new()
    {
        GameVersion = row.GetString(0),
        PlayerLevel = row.GetInt32(1),
        SaveGuid = row.GetString(2),
        SaveStateGuid = row.GetString(3),
        LastPushedDeviceId = row.GetString(4),
        PushedTimeStampMillis = row.GetInt64(5),
        GamePayloadBase64 = Convert.ToBase64String(row.GetFieldValue<byte[]>(6)),
    };
}
