namespace Harborside.Server;

/// <summary>
/// The towns of simulated players, embedded in the program. <c>./simulate --neighbours</c> creates them from
/// <c>content/neighbours/plans.txt</c>.
/// </summary>
internal static class NeighbourTowns
{
    // At these levels, neighbours who level up with the player get a larger town. The names of the town files contain them.
    private static readonly int[] Growth = [30, 12];

    /// <summary>The town of a simulated player; null for all others.</summary>
    /// <param name="level">The level of that player.</param>
    public static TavrinVisitingData? Find(string user, int level)
    {
        if (LeaderboardBots.FindTownOwner(user) is not { } owner
            || typeof(NeighbourTowns).Assembly.GetManifestResourceStream($"neighbours/{GetFile(owner, level)}.town") is not { } town)
        {
            return null;
        }
        using var reader = new StreamReader(town);
        return new TavrinVisitingData { OwnerMasterAccountId = user, VisitingDataPayloadBase64 = TavrinStringCompression.Pack(reader.ReadToEnd()) };
    }

    /// <summary>The name of the file with the neighbour's town at this level, without its extension.</summary>
    public static string GetFile(Neighbour neighbour, int level) =>
        neighbour.LevelsUpWithPlayer && Growth.FirstOrDefault(since => level >= since) is > 0 and var since ? $"{neighbour.Id}-{since}" : neighbour.Id;
}
