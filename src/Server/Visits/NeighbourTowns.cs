namespace Harborside.Server;

/// <summary>
/// The towns of the neighbours, embedded in the program. <c>./simulate --neighbours</c> creates them from
/// <c>content/neighbours/plans.txt</c>.
/// </summary>
internal static class NeighbourTowns
{
    // At these levels, neighbours who level up with the player get a larger town. The names of the town files contain them.
    private static readonly int[] Growth = [30, 12];

    /// <summary>The town of a neighbour; null for all other players.</summary>
    /// <param name="level">The level of the neighbour.</param>
    public static TavrinVisitingData? Find(string user, int level)
    {
        if (Neighbour.Find(user) is not { } neighbour
            || typeof(NeighbourTowns).Assembly.GetManifestResourceStream($"neighbours/{GetFile(neighbour, level)}.town") is not { } town)
        {
            return null;
        }
        using var reader = new StreamReader(town);
        return new TavrinVisitingData { OwnerMasterAccountId = user, VisitingDataPayloadBase64 = TavrinStringCompression.Pack(reader.ReadToEnd()) };
    }

    private static string GetFile(Neighbour neighbour, int level) =>
        neighbour.LevelsUpWithPlayer && Growth.FirstOrDefault(since => level >= since) is > 0 and var since ? $"{neighbour.Id}-{since}" : neighbour.Id;
}
