namespace Harborside.Game.Backend;

/// <summary>Compares the town on this device with the cloud save of the signed-in player.</summary>
public static class ConflictResolver
{
    // A save is pushed shortly after it was written, so the time of the push is a little later than that of the same save on this device.
    private static readonly TimeSpan PushDelay = TimeSpan.FromMinutes(1);

    public enum ConflictSolution
    {
        /// <summary>There is nothing to handle, so saves are pushed.</summary>
        None = 0,

        AskPlayer = 1,

        PickLocal = 2,

        /// <summary>The player has chosen the cloud save. The comparison never returns this.</summary>
        PickCloud = 3,

        /// <summary>This game is too old to read the cloud save.</summary>
        InvalidGameVersion = 4,

        /// <summary>Neither save is clearly newer. This is handled like <see cref="AskPlayer"/>.</summary>
        Unknown = 5,
    }

    public static ConflictSolution Resolve(LocalGameState local, CloudGameState cloud)
    {
        if (IsNewer(cloud.GameVersion, local.GameVersion) || cloud.HasNewerFormat)
            return ConflictSolution.InvalidGameVersion;
        if (cloud.SaveGameBlob == "")
            return ConflictSolution.PickLocal;

        // Both are the same save, or the cloud save is an older one of this town.
        if (cloud.SaveGuid == local.SaveGuid && (cloud.SaveStateGuid == local.SaveStateGuid || local.HasOwnServer))
            return ConflictSolution.PickLocal;
        if (cloud.UserId != local.SignedUserId || cloud.SaveGuid != local.SaveGuid)
            return ConflictSolution.AskPlayer;
        if (cloud.PushedDateTime > local.UTCSaveTime + PushDelay)
            return ConflictSolution.AskPlayer;
        return cloud.LastPushedDeviceId == local.DeviceId ? ConflictSolution.PickLocal : ConflictSolution.Unknown;
    }

    // The last of the three numbers doesn't matter.
    private static bool IsNewer(string version, string than)
    {
        if (!Version.TryParse(version, out var cloud))
        {
            Log.Error($"Invalid version format! Should be x.y.z, is {version}");
            return false;
        }
        var local = Version.Parse(than);
        return (cloud.Major, cloud.Minor).CompareTo((local.Major, local.Minor)) > 0;
    }
}
