using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>Something that the player is offered for once.</summary>
public abstract class OneTimeOfferBase(OneTimeOfferBaseProperties properties, double lastShown) : IStorable
{
    /// <summary>It was bought or declined.</summary>
    public event Action? OfferStoppedEvent;

    /// <summary>In seconds of trusted time, as in all saves.</summary>
    protected static double Now => AntiCheatDateTime.UtcNow.Ticks / (double)TimeSpan.TicksPerSecond;

    protected double LastShown { get; private set; } = Math.Min(lastShown, Now);

    /// <summary>The player has had it, or let it go. The next one takes its time.</summary>
    public bool IsOver => Now - LastShown < properties.CooldownSeconds;

    public virtual bool CanDealBeOffered(int level) => properties.Enabled && level >= properties.MinimumLevelRequired && !IsOver;

    /// <summary>The player doesn't want it.</summary>
    public abstract void IgnoreOffer();

    public abstract StorageDictionary Serialize();

    protected void StopOffer()
    {
        LastShown = Now;
        OfferStoppedEvent?.Invoke();
    }
}
