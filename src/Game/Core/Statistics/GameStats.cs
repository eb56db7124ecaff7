using Harborside.Game.Economy;
using Harborside.Game.Persistence;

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

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(FirstDateTimePlayedKey, FirstDateTimePlayed);
        return storage;
    }
}
