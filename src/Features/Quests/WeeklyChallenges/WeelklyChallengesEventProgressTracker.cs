using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>Tracks the laps, which are a currency in the player's balance.</summary>
public sealed class WeelklyChallengesEventProgressTracker : IStorable
{
    private const string ChallengesCompletedKey = "ChallengesCompleted";
    private const CurrencyType TrackedCurrency = CurrencyType.WeeklyChallengeEventScore;

    private readonly StorageDictionary _storage;
    private readonly Balance _balance;

    public WeelklyChallengesEventProgressTracker(StorageDictionary storage, Balance balance)
    {
        (_storage, _balance) = (storage, balance);
        ChallengesCompleted = storage.Get(ChallengesCompletedKey, 0);
        balance.CurrenciesEarnedEvent += OnCurrenciesEarned;
    }

    public event Action? ProgressChangedEvent;

    /// <summary>The number of challenges for which the player has received laps.</summary>
    public int ChallengesCompleted { get; private set; }

    public long Progress => _balance.GetValue(TrackedCurrency);

    public void Release() => _balance.CurrenciesEarnedEvent -= OnCurrenciesEarned;

    public StorageDictionary Serialize()
    {
        _storage.Set(ChallengesCompletedKey, ChallengesCompleted);
        return _storage;
    }

    private void OnCurrenciesEarned(Currencies currencies, CurrenciesEarnedReason reason)
    {
        if (!currencies.Contains(TrackedCurrency))
            return;
        if (reason is CurrenciesEarnedReason.WeeklyChallengesEventChallenge && currencies.GetValue(TrackedCurrency) > 0)
            ChallengesCompleted++;
        ProgressChangedEvent?.Invoke();
    }
}
