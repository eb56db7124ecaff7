using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Offers open by themselves one at a time, with a long pause between them. All of them can be found on the HUD or in the shop.</summary>
public sealed class OfferTurns(StorageDictionary storage) : IGameFeature<OfferTurns>
{
    private const string LastShownKey = "LastShown";

    private static readonly TimeSpan Pause = TimeSpan.FromHours(1);

    private DateTime _lastShown = storage.GetPastDateTime(LastShownKey, DateTime.MinValue);

    public static string StorageKey => "OfferTurns";

    public static OfferTurns Create(StorageDictionary node, Core.Game game) => new(node);

    /// <summary>Whether an offer may open now. If so, the next one has to wait.</summary>
    public bool TryTake()
    {
        if (AntiCheatDateTime.UtcNow - _lastShown < Pause)
            return false;
        _lastShown = AntiCheatDateTime.UtcNow;
        return true;
    }

    public StorageDictionary Serialize()
    {
        storage.SetDateTime(LastShownKey, _lastShown);
        return storage;
    }
}
