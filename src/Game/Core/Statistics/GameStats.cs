using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Core;

/// <summary>What the player has done in this game so far.</summary>
public sealed class GameStats(StorageDictionary storage) : IStorable
{
    private const string FirstDateTimePlayedKey = "FirstDateTimePlayed";

    public DateTime FirstDateTimePlayed { get; } = storage.GetDateTime(FirstDateTimePlayedKey, AntiCheatDateTime.UtcNow);

    /// <param name="currencies">As the earner gave them, also if the balance couldn't take them all.</param>
    /// <param name="balance">What the player holds now.</param>
    public void CurrenciesEarned(Currencies currencies, CurrenciesEarnedReason reason, Currencies balance)
    {
    }

    public void CurrenciesSpent(Currencies currencies, CurrenciesSpentReason reason)
    {
    }

    public void LevelUp(int oldLevel, int newLevel, int population, int happiness, int jobs, long totalMinutesPlayed)
    {
    }

    /// <summary>The player has a new building on an island.</summary>
    /// <param name="surfaceTypes">What lies under it.</param>
    public void BuildingAdded(Building building, IReadOnlyList<SurfaceType> surfaceTypes)
    {
    }

    public void RoadAdded(Road road)
    {
    }

    public void RoadRemoved(Road road)
    {
    }

    public void ExpansionsPurchased(Currency spent)
    {
    }

    /// <param name="unlockedExpansions">How many blocks of land of this island the player has bought.</param>
    /// <param name="availableExpansions">How many there are.</param>
    public void ExpansionUnlocked(int unlockedExpansions, IslandId islandId, int availableExpansions, Currency spent)
    {
    }

    public void IslandUnlocked(IslandId islandId, Currency spent)
    {
    }

    public void IslandPurchased(IslandId islandId, Currency spent)
    {
    }

    public void MinutePlayed(int oldMinutes, int newMinutes)
    {
    }

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(FirstDateTimePlayedKey, FirstDateTimePlayed);
        return storage;
    }
}
