using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Profit that waits on a building, and the way in which the player collects it.</summary>
public abstract class ProfitCollectBehaviour : IStorable
{
    private const string TotalProfitKey = "TotalProfit";
    private const string ReasonKey = "CurrencyEarnedReason";

    protected ProfitCollectBehaviour(Currencies profit, CurrenciesEarnedReason reason)
    {
        Profit = profit;
        CurrenciesEarnedReason = reason;
    }

    protected ProfitCollectBehaviour(StorageDictionary storage)
        : this(storage.GetCurrencies(TotalProfitKey), storage.GetEnum(ReasonKey, CurrenciesEarnedReason.Unknown))
    {
    }

    /// <summary>Saved by number.</summary>
    public enum BehaviourType
    {
        Unknown = -1,
        Full = 0,
        MultiTap = 1,
    }

    /// <summary>The whole profit, including parts that are already collected.</summary>
    public Currencies Profit { get; }

    public CurrenciesEarnedReason CurrenciesEarnedReason { get; }

    public abstract bool CanCollect { get; }

    public abstract BehaviourType ProfitCollectBehaviourType { get; }

    /// <summary>Null for a type that this version doesn't know.</summary>
    public static ProfitCollectBehaviour? Load(BehaviourType type, StorageDictionary storage) => type switch
    {
        BehaviourType.Full => new FullProfitCollectBehaviour(storage),
        BehaviourType.MultiTap => new MultiTapProfitCollectBehaviour(storage),
        _ => null,
    };

    /// <summary>Collects the next part and returns it, or all profit if it isn't divided.</summary>
    public abstract Currencies Collect();

    public virtual StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(TotalProfitKey, Profit);
        storage.SetEnum(ReasonKey, CurrenciesEarnedReason);
        return storage;
    }
}
