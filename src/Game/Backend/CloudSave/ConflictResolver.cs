using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>The town on this device, as far as it matters for a comparison.</summary>
/// <param name="SignedUserId">The account it was saved under; null when nobody was signed in.</param>
public sealed record LocalGameState(string? SignedUserId, string SaveGuid, string DeviceId, DateTimeOffset UTCSaveTime);

/// <summary>Tells whether the town on the server may be replaced by that of this device, or whether the player has to say.</summary>
public static class ConflictResolver
{
    public enum ConflictSolution
    {
        None = 0,
        AskPlayer = 1,
        PickLocal = 2,
        PickCloud = 3,
        InvalidGameVersion = 4,
        Unknown = 5,
    }

    // A push takes place after the save that it carries.
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(1);

    public static ConflictSolution Resolve(LocalGameState local, TavrinCloudSaveData cloud)
    {
        if (IsNewer(cloud.GameVersion))
            return ConflictSolution.InvalidGameVersion;
        if (cloud.GamePayloadBase64 == "")
            return ConflictSolution.PickLocal;
        if (local.SignedUserId != cloud.OwnerMasterAccountId || local.SaveGuid != cloud.SaveGuid
            || cloud.PushedDateTime > local.UTCSaveTime + Tolerance)
            return ConflictSolution.AskPlayer;
        return local.DeviceId == cloud.LastPushedDeviceId ? ConflictSolution.PickLocal : ConflictSolution.Unknown;
    }

    // The last of the three numbers makes no difference to saves.
    private static bool IsNewer(string version)
    {
        if (!Version.TryParse(version, out var cloud))
        {
            Log.Error($"Invalid version format! Should be x.y.z, is {version}");
            return false;
        }
        var own = Version.Parse(TavrinBackendInstance.GameVersion);
        return (cloud.Major, cloud.Minor).CompareTo((own.Major, own.Minor)) > 0;
    }
}
