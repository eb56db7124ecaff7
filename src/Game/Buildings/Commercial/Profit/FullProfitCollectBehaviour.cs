using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Profit that is collected with one click.</summary>
public sealed class FullProfitCollectBehaviour : ProfitCollectBehaviour
{
    private const string IsCollectedKey = "IsCollected";
    private const string MaxedKey = "Maxed";

    private bool _isCollected;

    public FullProfitCollectBehaviour(Currencies profit, CurrenciesEarnedReason reason, bool maxed)
        : base(profit, reason) =>
        Maxed = maxed;

    public FullProfitCollectBehaviour(StorageDictionary storage)
        : base(storage)
    {
        _isCollected = storage.Get(IsCollectedKey, false);
        Maxed = storage.Get(MaxedKey, false);
    }

    /// <summary>Whether all jobs were filled, so that the profit is as high as possible.</summary>
    public bool Maxed { get; }

    public override bool CanCollect => !_isCollected;

    public override BehaviourType ProfitCollectBehaviourType => BehaviourType.Full;

    public override Currencies Collect()
    {
        if (_isCollected)
            return new Currencies();
        _isCollected = true;
        return Profit;
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(IsCollectedKey, _isCollected);
        storage.Set(MaxedKey, Maxed);
        return storage;
    }
}
