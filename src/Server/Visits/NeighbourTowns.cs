namespace Harborside.Server;

/// <summary>The towns of those who live on the server, part of the program. They are drawn as text plans and built by <c>./simulate --neighbours</c>.</summary>
internal static class NeighbourTowns
{
    /// <param name="level">How far he is.</param>
    public static TavrinVisitingData? Find(string user, int level)
    {
        if (LeaderboardBots.FindHost(user) is not { } host
            || typeof(NeighbourTowns).Assembly.GetManifestResourceStream($"neighbours/{host.GetTown(level)}.town") is not { } town)
        {
            return null;
        }
        using var reader = new StreamReader(town);
        return new TavrinVisitingData { OwnerMasterAccountId = user, VisitingDataPayloadBase64 = TavrinStringCompression.Pack(reader.ReadToEnd()) };
    }
}
