namespace Harborside.Server;

/// <summary>The towns of those who live on the server, one file each. They are drawn as text plans and built by the game itself.</summary>
internal static class NeighbourTowns
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "neighbours");

    public static TavrinVisitingData? Find(string user)
    {
        var file = Path.Combine(Folder, $"{user}.town");
        return Neighbour.Find(user) == null || !File.Exists(file) ? null : new TavrinVisitingData
        {
            OwnerMasterAccountId = user,
            VisitingDataPayloadBase64 = TavrinStringCompression.Pack(File.ReadAllText(file)),
        };
    }
}
