using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The local save, with everything that matters for a comparison with the cloud save.</summary>
/// <param name="SeenStateGuid">The newest cloud save from which the local save continues, or instead of which the player has chosen it.</param>
/// <param name="HasChanged">Whether the town was changed on this device since the cloud save was the same.</param>
/// <param name="IsNew">Whether the town is still at level 1, so that little is lost if that of another device replaces it.</param>
public sealed record LocalGameState(
    string SaveGuid, string SaveStateGuid, string SeenStateGuid, bool HasChanged, bool IsNew, string DeviceId, DateTimeOffset UTCSaveTime);

/// <summary>
/// Decides whether the local save or the cloud save counts. If one of them continues from the other, it does. The player is only asked if both have
/// changes that the other lacks.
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

        /// <summary>No decision yet, or the chosen save can't be used now. The next start tries again.</summary>
        Unknown = 5,
    }

    // The cloud save has the time of the push, which is a little later than that of the local save.
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    public static ConflictSolution Resolve(LocalGameState local, TavrinCloudSaveData cloud)
    {
        if (IsNewer(cloud.GameVersion))
            return ConflictSolution.InvalidGameVersion;
        if (IsPartOf(local, cloud))
            return ConflictSolution.PickLocal;
        if (!HaveDiverged(local, cloud))
            return ConflictSolution.PickCloud;
        if (!WasPushedHere(local, cloud))
            return ConflictSolution.AskPlayer;

        // The response to a push got lost, this device had to load an older save, or the server was restored from a backup.
        return cloud.PushedDateTime > local.UTCSaveTime + Tolerance ? ConflictSolution.PickCloud : ConflictSolution.PickLocal;
    }

    /// <summary>Whether both saves have changes that the other one lacks. Those of a new town only count if the cloud save is an earlier one of it.</summary>
    public static bool HaveDiverged(LocalGameState local, TavrinCloudSaveData cloud) =>
        !IsPartOf(local, cloud) && (!local.IsNew || CanBeEarlier(local, cloud)) && (local.HasChanged || IsFromBackup(local, cloud));

    /// <summary>Whether a save comes from a newer game, so that this one can't read it. The last of the three numbers doesn't matter.</summary>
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

    // At a higher level, the cloud save is the later one: this device had to load an old save, or a backup.
    private static bool CanBeEarlier(LocalGameState newTown, TavrinCloudSaveData cloud) => WasPushedHere(newTown, cloud) && cloud.PlayerLevel <= 1;

    private static bool WasPushedHere(LocalGameState local, TavrinCloudSaveData cloud) =>
        local.SaveGuid == cloud.SaveGuid && local.DeviceId == cloud.LastPushedDeviceId;

    // Only a server that was restored from a backup has an older save from this device than the one that this device has shared with it.
    private static bool IsFromBackup(LocalGameState local, TavrinCloudSaveData cloud) =>
        WasPushedHere(local, cloud) && cloud.PushedDateTime < local.UTCSaveTime;

    private static bool IsPartOf(LocalGameState local, TavrinCloudSaveData cloud) =>
        cloud.GamePayloadBase64 == "" || cloud.SaveStateGuid == local.SaveStateGuid || cloud.SaveStateGuid == local.SeenStateGuid;
}
