namespace Harborside.Game.Backend;

/// <summary>Decides which town a player gets. "Which town counts" in docs/server.md explains the rules.</summary>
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

    /// <summary>What becomes of the open town when a player has signed in.</summary>
    public enum OpenTown
    {
        /// <summary>The player continues it, or the cloud save if that counts.</summary>
        Continue,

        /// <summary>It waits for its owner, and the player's own town is opened.</summary>
        Change,

        /// <summary>The player tells whether to continue it or to begin a new town.</summary>
        AskPlayer,
    }

    /// <summary>Decides between two saves: the one that contains everything of the other counts. If neither does, the player chooses.</summary>
    /// <param name="cloud">What the cloud save contains; null if it is damaged.</param>
    /// <param name="isNew">Whether the local town is still at level 1. Then there is nothing to choose.</param>
    /// <param name="isStrangers">Whether somebody else may have played in the local town. Then it never replaces the cloud save without a question.</param>
    public static ConflictSolution Resolve(TownHistory local, TownHistory? cloud, bool isNew, bool isStrangers) =>
        cloud == null ? ConflictSolution.AskPlayer
        : local.Contains(cloud) && (!isStrangers || cloud.Contains(local)) ? ConflictSolution.PickLocal
        : cloud.Contains(local) || isNew ? ConflictSolution.PickCloud
        : ConflictSolution.AskPlayer;

    /// <summary>Decides whether a player who has signed in continues the open town.</summary>
    /// <param name="hasTownHere">Whether a town of the player waits on this computer.</param>
    /// <param name="isNew">Whether the open town is still at level 1.</param>
    /// <param name="isShared">Whether towns of other players wait on this computer.</param>
    internal static OpenTown Resolve(TownOwner owner, string userId, bool hasTownHere, bool hasCloudSave, bool isNew, bool isShared)
    {
        if (owner.UserId == userId)
            return OpenTown.Continue;
        var isFree = owner.IsGuest || (owner.UserId == "" && !hasCloudSave);
        if (hasTownHere || !isFree)
            return OpenTown.Change;
        return owner.IsGuest && (hasCloudSave || isNew || !isShared) ? OpenTown.Continue : OpenTown.AskPlayer;
    }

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
}
