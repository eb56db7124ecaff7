using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The town on this device, as far as it matters for a comparison.</summary>
/// <param name="SeenStateGuid">The newest save on the server that this town goes on from, or was preferred to.</param>
/// <param name="HasChanged">Whether anybody has played here since the town was last the same on the server.</param>
/// <param name="IsNew">Nobody has built anything yet.</param>
public sealed record LocalGameState(
    string SaveGuid, string SaveStateGuid, string SeenStateGuid, bool HasChanged, bool IsNew, string DeviceId, DateTimeOffset UTCSaveTime);

/// <summary>
/// Tells which of two towns counts: that of this device or that on the server. The one that goes on from the other does; the player is only
/// asked when neither does.
/// </summary>
public static class ConflictResolver
{
    public enum ConflictSolution
    {
        None = 0,
        AskPlayer = 1,
        PickLocal = 2,
        PickCloud = 3,
        InvalidGameVersion = 4,

        /// <summary>The town that was picked can't be used now. The next start tries again.</summary>
        Unknown = 5,
    }

    // A push takes place after the save that it carries.
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    public static ConflictSolution Resolve(LocalGameState local, TavrinCloudSaveData cloud)
    {
        if (IsNewer(cloud.GameVersion))
            return ConflictSolution.InvalidGameVersion;
        if (IsPartOf(local, cloud))
            return ConflictSolution.PickLocal;
        if (!HaveParted(local, cloud))
            return ConflictSolution.PickCloud;
        if (!WasPushedHere(local, cloud))
            return ConflictSolution.AskPlayer;

        // The response to a push got lost, this device had to load an older save, or the server was restored from a backup.
        return cloud.PushedDateTime > local.UTCSaveTime + Tolerance ? ConflictSolution.PickCloud : ConflictSolution.PickLocal;
    }

    /// <summary>Whether either of them holds something that the other lacks.</summary>
    public static bool HaveParted(LocalGameState local, TavrinCloudSaveData cloud) =>
        !IsPartOf(local, cloud) && !local.IsNew && (local.HasChanged || IsFromBackup(local, cloud));

    /// <summary>Whether a newer game has made that town, which this one can't read. The last of the three numbers makes no difference.</summary>
    public static bool IsNewer(string version)
    {
        if (!Version.TryParse(version, out var cloud))
        {
            Log.Error($"Invalid version format! Should be x.y.z, is {version}");
            return false;
        }
        var own = Version.Parse(TavrinBackendInstance.GameVersion);
        return (cloud.Major, cloud.Minor).CompareTo((own.Major, own.Minor)) > 0;
    }

    private static bool WasPushedHere(LocalGameState local, TavrinCloudSaveData cloud) =>
        local.SaveGuid == cloud.SaveGuid && local.DeviceId == cloud.LastPushedDeviceId;

    // Only a server that was restored from a backup has an older save from this device than the one that this device has shared with it.
    private static bool IsFromBackup(LocalGameState local, TavrinCloudSaveData cloud) =>
        WasPushedHere(local, cloud) && cloud.PushedDateTime < local.UTCSaveTime;

    private static bool IsPartOf(LocalGameState local, TavrinCloudSaveData cloud) =>
        cloud.GamePayloadBase64 == "" || cloud.SaveStateGuid == local.SaveStateGuid || cloud.SaveStateGuid == local.SeenStateGuid;
}
