namespace Harborside.Game.Backend;

/// <summary>Compares the town on this device with the cloud save of the signed-in player.</summary>
public static class ConflictResolver
{
    // A save is pushed shortly after it was written, so the time of the push is a little later than that of the same save on this device.
    private static readonly TimeSpan PushDelay = TimeSpan.FromMinutes(1);

    public enum ConflictSolution
    {
        /// <summary>There is nothing to handle.</summary>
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

    /// <summary>The version of the game that has written the cloud save, compared with this one.</summary>
    public enum CloudGameVersionState
    {
        Newer = 0,
        Older = 1,
        Equal = 2,
    }

    public static ConflictSolution Resolve(LocalGameState local, CloudGameState cloud)
    {
        if (ResolveVersion(local.GameVersion, cloud.GameVersion) is CloudGameVersionState.Newer || cloud.HasNewerFormat)
            return ConflictSolution.InvalidGameVersion;
        if (cloud.SaveGameBlob == "")
            return ConflictSolution.PickLocal;

        // Both are the same save, or the cloud save is an older one of this town.
        if ((cloud.SaveGuid, cloud.SaveStateGuid) == (local.SaveGuid, local.SaveStateGuid)
            || (local.HasOwnServer && cloud.SaveGuid == local.SaveGuid))
            return ConflictSolution.PickLocal;
        if (cloud.UserId != local.SignedUserId || cloud.SaveGuid != local.SaveGuid)
            return ConflictSolution.AskPlayer;
        if (cloud.PushedDateTime > local.UTCSaveTime + PushDelay)
            return ConflictSolution.AskPlayer;
        return cloud.LastPushedDeviceId == local.DeviceId ? ConflictSolution.PickLocal : ConflictSolution.Unknown;
    }

    // The last of the three numbers doesn't matter.
    private static CloudGameVersionState ResolveVersion(string local, string cloud)
    {
        if (!Version.TryParse(cloud, out var other))
        {
            Log.Error($"Invalid version format! Should be x.y.z, is {cloud}");
            return CloudGameVersionState.Older;
        }
        var own = Version.Parse(local);
        return (other.Major, other.Minor).CompareTo((own.Major, own.Minor)) switch
        {
            > 0 => CloudGameVersionState.Newer,
            < 0 => CloudGameVersionState.Older,
            _ => CloudGameVersionState.Equal,
        };
    }
}
