using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>An offer of permanent cranes, which ends after some time.</summary>
public abstract class CraneOffer : IStorable
{
    private const string EndDateTimeKey = "EndDateTime";

    /// <param name="storage">Save node of an offer from an earlier session; null for a new offer.</param>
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

    public TimeSpan TimeRemaining => EndDateTime - AntiCheatDateTime.UtcNow;

    public bool IsOver => TimeRemaining <= TimeSpan.Zero;

    public abstract long Cranes { get; }

    protected bool IsAwarded { get; private set; }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.SetDateTime(EndDateTimeKey, EndDateTime);
        return storage;
    }

    /// <summary>Ends the offer, because the player has bought it.</summary>
    protected void AwardOffer()
    {
        IsAwarded = true;
        EndDateTime = AntiCheatDateTime.UtcNow;
        OfferAwardedEvent?.Invoke();
    }
}
