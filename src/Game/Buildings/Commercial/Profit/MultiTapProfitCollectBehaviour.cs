using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Profit that is collected in several parts.</summary>
public sealed class MultiTapProfitCollectBehaviour : ProfitCollectBehaviour
{
    private const string RemainingProfitKey = "RemainingProfit";
    private const string CollectAmountKey = "CollectAmount";

    private readonly int _collectAmount;

    /// <param name="maxCollectSteps">The number of equal parts. A remainder of the division makes one more part.</param>
    public MultiTapProfitCollectBehaviour(Currencies profit, CurrenciesEarnedReason reason, int maxCollectSteps)
        : base(profit, reason)
    {
        RemainingProfit = profit;
        _collectAmount = (int)Math.Clamp(profit.SumValues / maxCollectSteps, 1, int.MaxValue);
    }

    public MultiTapProfitCollectBehaviour(StorageDictionary storage)
        : base(storage)
    {
        RemainingProfit = storage.GetCurrencies(RemainingProfitKey);
        _collectAmount = storage.Get(CollectAmountKey, 1);
    }

    public event Action? CollectedEvent;

    public Currencies RemainingProfit { get; private set; }

    public override bool CanCollect => !RemainingProfit.IsEmpty;

    public override BehaviourType ProfitCollectBehaviourType => BehaviourType.MultiTap;

    public override Currencies Collect()
    {
        var next = RemainingProfit.FirstOrDefault(currency => currency.Value > 0);
        if (!next.IsValid)
            return new Currencies();
        var part = next.MinValue(_collectAmount);
        RemainingProfit = (RemainingProfit - part).WithoutEmpty();
        CollectedEvent?.Invoke();
        return new Currencies(part);
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(RemainingProfitKey, RemainingProfit);
        storage.Set(CollectAmountKey, _collectAmount);
        return storage;
    }
}
