namespace Harborside.Server;

/// <summary>
/// The towns of simulated players, embedded in the program. <c>./simulate --neighbours</c> creates them from
/// <c>content/neighbours/plans.txt</c>.
/// </summary>
internal static class NeighbourTowns
{
    /// <summary>The town of a simulated player; null for all others.</summary>
    /// <param name="level">The level of that player.</param>
    public static TavrinVisitingData? Find(string user, int level)
    {
        if (LeaderboardBots.FindTownOwner(user) is not { } owner
            || typeof(NeighbourTowns).Assembly.GetManifestResourceStream($"neighbours/{owner.GetTownFile(level)}.town") is not { } town)
        {
            return null;
        }
        using var reader = new StreamReader(town);
        return new TavrinVisitingData { OwnerMasterAccountId = user, VisitingDataPayloadBase64 = TavrinStringCompression.Pack(reader.ReadToEnd()) };
    }
}
