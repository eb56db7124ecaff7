namespace Harborside.Game.World;

public static class IslandExtensions
{
    /// <summary>The player's own islands.</summary>
    public static readonly IReadOnlyList<IslandId> AllRegularIslandIds =
        [.. Enum.GetValues<IslandId>().Where(id => id is > IslandId.None and < IslandId.EventIsland01).Order()];
}
