using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

public enum OneTimeOfferType
{
    Building = 0,
    TreasureChest = 1,
}

/// <summary>An offer that the player can accept only once. Closing it declines it.</summary>
public abstract class OneTimeOfferBase(OneTimeOfferBaseProperties properties, double lastShown) : IStorable
{
    /// <summary>Raised when the player has bought or declined the offer.</summary>
    public event Action? OfferStoppedEvent;

    /// <summary>The trusted time in seconds, as it is stored in saves.</summary>
    protected static double Now => AntiCheatDateTime.UtcNow.Ticks / (double)TimeSpan.TicksPerSecond;

    public abstract OneTimeOfferType OneTimeOfferType { get; }

    public bool OfferEnabled => properties.Enabled;

    protected double LastShown { get; private set; } = Math.Min(lastShown, Now);

    /// <summary>Whether the player has bought or declined an offer of this type so recently that no other may follow.</summary>
    public bool IsOver => Now - LastShown < properties.CooldownSeconds;

    public virtual bool CanDealBeOffered(int level) => OfferEnabled && level >= properties.MinimumLevelRequired && !IsOver;

    /// <summary>Ends the offer, because the player has declined it.</summary>
    public abstract void IgnoreOffer();

    public abstract StorageDictionary Serialize();

    protected void StopOffer()
    {
        LastShown = Now;
        OfferStoppedEvent?.Invoke();
    }
}
