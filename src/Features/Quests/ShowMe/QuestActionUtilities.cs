using System.Collections;
using Harborside.Game.World;

namespace Harborside.Game.Quests;

/// <summary>Leads the player to one of their own islands.</summary>
public static class QuestActionUtilities
{
    /// <summary>Gets the current island, or the first other one, that satisfies the condition. If there is none, gets the fallback.</summary>
    public static IslandId GetUnlockedIsland(IslandsManager islands, Func<Island, bool>? predicate = null) =>
        islands.CurrentIsland is Island current && predicate?.Invoke(current) != false
            ? current.IslandId
            : islands.FindUnlockedIsland(predicate)?.IslandId ?? GetFallbackIslandId(islands);

    /// <summary>Gets the current island, or the first one if the player is elsewhere.</summary>
    public static IslandId GetFallbackIslandId(IslandsManager islands) => (islands.CurrentIsland as Island)?.IslandId ?? IslandId.IslandA;

    /// <summary>Opens an island and waits until it is visible.</summary>
    public static IEnumerator OpenIslandRoutine(IslandsManager islands, WorldMap worldMap, IslandId islandId)
    {
        if (islands.GetIsland(islandId) is not { IsActive: true } island)
            yield break;
        islands.OpenIsland(island);
        yield return new WaitUntil(() => islands.CurrentIsland == island && !worldMap.IsVisible);
    }

    /// <summary>Opens an island that satisfies the condition, preferably the current one, and waits until it is visible.</summary>
    public static IEnumerator OpenIslandRoutine(IslandsManager islands, WorldMap worldMap, Func<Island, bool>? predicate) =>
        OpenIslandRoutine(islands, worldMap, GetUnlockedIsland(islands, predicate));
}
