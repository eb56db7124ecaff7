namespace Harborside.Game.World;

public static class IslandExtensions
{
    /// <summary>The islands that visitors can see: all except the event island.</summary>
    public static readonly IReadOnlyList<IslandId> AllIslandIds =
        [.. Enum.GetValues<IslandId>().Where(id => id is not (IslandId.None or IslandId.EventIsland01)).Order()];

    /// <summary>The player's own islands.</summary>
    public static readonly IReadOnlyList<IslandId> AllRegularIslandIds = [.. AllIslandIds.Where(id => id < IslandId.EventIsland01)];
}
