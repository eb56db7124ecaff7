using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Cranes that can be had for good, for a while.</summary>
public abstract class CraneOffer : IStorable
{
    private const string EndDateTimeKey = "EndDateTime";

    /// <param name="storage">Of an offer that began in an earlier game.</param>
    protected CraneOffer(CraneOfferBaseProperties properties, StorageDictionary? storage)
    {
        Properties = properties;
        EndDateTime = storage == null
            ? AntiCheatDateTime.UtcNow.AddSeconds(properties.DurationSeconds)
            : AntiCheatDateTime.LimitEnd(storage.GetDateTime(EndDateTimeKey, DateTime.MinValue), properties.DurationSeconds);
    }

    public event Action? OfferAwardedEvent;

    public CraneOfferBaseProperties Properties { get; }

    public DateTime EndDateTime { get; private set; }

    public virtual bool CanBeShown => !IsOver;

    public bool IsOver => AntiCheatDateTime.UtcNow >= EndDateTime;

    public abstract long Cranes { get; }

    protected bool IsAwarded { get; private set; }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.SetDateTime(EndDateTimeKey, EndDateTime);
        return storage;
    }

    /// <summary>The player has taken it, so it is over.</summary>
    protected void AwardOffer()
    {
        IsAwarded = true;
        EndDateTime = AntiCheatDateTime.UtcNow;
        OfferAwardedEvent?.Invoke();
    }
}
