using System.Collections;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>An offer of permanent cranes, which ends after some time.</summary>
public abstract class CraneOffer : IStorable
{
    private const string EndDateTimeKey = "EndDateTime";
    private const string HasStartedKey = "HasStarted";

    private bool _hasStarted;
    private Routine? _offerRoutine;

    /// <param name="storage">Save node of an offer from an earlier session; null for a new offer.</param>
    protected CraneOffer(CraneOfferBaseProperties properties, StorageDictionary? storage, Game game)
    {
        (Properties, Game) = (properties, game);
        EndDateTime = storage == null
            ? AntiCheatDateTime.UtcNow.AddSeconds(properties.DurationSeconds)
            : AntiCheatDateTime.LimitEnd(storage.GetDateTime(EndDateTimeKey, DateTime.MinValue), properties.DurationSeconds);
        _hasStarted = storage?.Get(HasStartedKey, false) == true;
    }

    /// <summary>Raised in each session in which the offer is made.</summary>
    public event Action? OfferStartedEvent;

    /// <summary>Raised when the time is over or the player has bought the cranes.</summary>
    public event Action? OfferExpiredEvent;

    public event Action? OfferAwardedEvent;

    public CraneOfferBaseProperties Properties { get; }

    public DateTime EndDateTime { get; set; }

    public TimeSpan TimeRemaining => EndDateTime - AntiCheatDateTime.UtcNow;

    public virtual bool CanBeShown => !IsAwarded && TimeRemaining > TimeSpan.Zero;

    public abstract long Cranes { get; }

    protected Game Game { get; }

    protected bool IsAwarded { get; private set; }

    public void StartRoutine() => _offerRoutine ??= Game.GameRoutineRunner.BeginRoutine(RunOffer());

    public void ShowOffer() => Game.PopupManager.RequestInActiveSequence(new CraneOfferPopupRequest(this));

    /// <summary>Counts that the player sees the offer.</summary>
    public abstract void ViewOffer();

    /// <summary>Ends the offer, because the player has bought it.</summary>
    public void AwardOffer()
    {
        IsAwarded = true;
        AwardOfferInternal();
        OfferAwardedEvent?.Invoke();
        ExpireOffer();
    }

    public void ExpireOffer()
    {
        _offerRoutine?.Stop();
        _offerRoutine = null;
        OfferExpiredEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.SetDateTime(EndDateTimeKey, EndDateTime);
        storage.Set(HasStartedKey, _hasStarted);
        return storage;
    }

    protected abstract void AwardOfferInternal();

    private IEnumerator RunOffer()
    {
        if (!_hasStarted)
            Analytics.CraneOfferStarted();
        _hasStarted = true;
        ShowOffer();
        OfferStartedEvent?.Invoke();
        while (TimeRemaining > TimeSpan.Zero)
            yield return null;
        ExpireOffer();
    }
}
