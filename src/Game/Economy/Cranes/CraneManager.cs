using System.Collections;
using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The cranes of the main islands. Every construction and upgrade occupies some of them. Temporary cranes expire.</summary>
public sealed class CraneManager : ICraneManager, IStorable, INotificationProvider
{
    /// <summary>The names of the currencies that add cranes.</summary>
    public const string CraneCurrency = "Crane", Crane12hCurrency = "Crane12h", Crane18hCurrency = "Crane18h", Crane24hCurrency = "Crane24h",
        Crane48hCurrency = "Crane48h", Crane72hCurrency = "Crane72h";

    private const string CraneCountKey = "craneCount";
    private const string TemporaryCranesKey = "temporaryCranes";
    private const int ReminderSeconds = 1800;

    // No player has so many; the limit protects against damaged saves.
    private const int MaxCranes = 1000;

    private readonly StorageDictionary _storage;
    private readonly Timing _timing;
    private readonly PopupManager _popupManager;
    private readonly RoutineRunner _routineRunner;
    private readonly List<TimingProcess> _temporaryCranes;
    private readonly CraneBuilds _builds;

    public CraneManager(
        StorageDictionary storage, Timing timing, PopupManager popupManager, RoutineRunner routineRunner,
        LocalNotificationManager notifications)
    {
        _storage = storage;
        _timing = timing;
        _popupManager = popupManager;
        _routineRunner = routineRunner;
        PermanentCranes = storage.Get(CraneCountKey, 0);
        _temporaryCranes = storage.GetModels(TemporaryCranesKey, node => new TimingProcess(node, timing));
        _builds = new CraneBuilds(storage, timing);
        _builds.ChangedEvent += () => BuildCountChangedEvent?.Invoke();
        _temporaryCranes.ForEach(crane => routineRunner.BeginRoutine(Expire(crane)));
        notifications.RegisterNotificationProvider(this);
    }

    /// <summary>Raised when cranes become occupied or free, or when the number of cranes changes.</summary>
    public event Action? BuildCountChangedEvent;

    /// <summary>Raised with the number of permanent cranes that were added.</summary>
    public event Action<int>? CraneCountChangedEvent;

    /// <summary>
    /// Raised with the number of temporary cranes that were added and their currency, or with -1 and "Crane" when one has expired.
    /// </summary>
    public event Action<int, string>? TempCraneCountChangedEvent;

    /// <summary>Raised when the player has declined to hire or buy a crane.</summary>
    public event Action? CraneHireCanceledEvent;

    public int PermanentCranes { get; private set; }

    public IReadOnlyList<ITimingProcess> TemporaryCranes => _temporaryCranes;

    public int TemporaryCranesCount => _temporaryCranes.Count;

    public int TotalCraneCount => PermanentCranes + TemporaryCranesCount;

    public int OccupiedCraneCount => GetOccupiedCraneCounts().Total;

    /// <summary>Negative while hired cranes are working.</summary>
    public int AvailableCraneCount => TotalCraneCount - OccupiedCraneCount;

    public bool HasTemporaryCraneAvailable => GetOccupiedCraneCounts().Temporary < TemporaryCranesCount;

    public (int Total, int Temporary) GetOccupiedCraneCounts() => _builds.OccupiedCranes;

    /// <summary>Returns a line with the time left for each temporary crane.</summary>
    public ILocalizedString GetTemporaryCranesText() => Localization.Join(
        Localization.LiteralNewLineString,
        [
            .. _temporaryCranes.Select((crane, index) => Localization.Format(
                Localization.Key("temporary_builders$n"), Localization.Integer(index + 1),
                Localization.TimeSpan(TimeSpan.FromSeconds(crane.TimeLeft), hideSecondPartWhenZero: true))),
        ]);

    public void StartTracking(string identifier, double finishTime, int craneCount, bool isUsingTemporaryCrane) =>
        _builds.Start(identifier, finishTime, craneCount, isUsingTemporaryCrane);

    public void FinishTracking(string identifier) => _builds.Finish(identifier);

    public void CheckCraneAvailable(Action<Currency> onAvailable, Action? onCancel, int requiredCranes)
    {
        if (AvailableCraneCount >= requiredCranes)
            onAvailable(Currency.Invalid);
        else
            _popupManager.RequestInActiveSequence(GetHireCraneRequest(onAvailable, onCancel, requiredCranes));
    }

    public CraneHireBuyPopupRequest GetHireCraneRequest(Action<Currency> onAvailable, Action? onCancel, int requiredCranes = 1) => new(
        onAvailable,
        () =>
        {
            onCancel?.Invoke();
            CraneHireCanceledEvent?.Invoke();
        },
        requiredCranes);

    public void AddCranes(int count)
    {
        count = Math.Clamp(count, 0, Math.Max(0, MaxCranes - PermanentCranes));
        PermanentCranes += count;
        BuildCountChangedEvent?.Invoke();
        CraneCountChangedEvent?.Invoke(count);
    }

    public void AddTemporaryCranes(int count, CurrencyType type)
    {
        count = Math.Min(count, MaxCranes - _temporaryCranes.Count);
        for (var index = 0; index < count; index++)
        {
            var crane = new TimingProcess(_timing, GetDuration(type).TotalSeconds);
            _temporaryCranes.Add(crane);
            _routineRunner.BeginRoutine(Expire(crane));
        }
        BuildCountChangedEvent?.Invoke();
        TempCraneCountChangedEvent?.Invoke(count, type.ToCurrencyString());
    }

    public string NotificationPlace => "cranes";

    public IEnumerable<NotificationData> GetNotifications()
    {
        if (OccupiedCraneCount >= TemporaryCranesCount)
            yield break;
        var secondsUntilExpiry = (int)_temporaryCranes.Min(crane => crane.TimeLeft);
        yield return Remind(secondsUntilExpiry - ReminderSeconds, "temporary_constructor_notification_x_expires_soon");
        yield return Remind(ReminderSeconds, "temporary_special_reward_notification_unused_x");

        NotificationData Remind(int seconds, string key) => new(
            NotificationId.UseTemporaryCrane, NotificationChannelId.General, seconds,
            Localization.Format(Localization.Key(key), Localization.Key("builder")));
    }

    public void ShowNotificationPlace(Game game) => game.PopupManager.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Residential));

    public StorageDictionary Serialize()
    {
        _builds.Serialize();
        _storage.Set(CraneCountKey, PermanentCranes);
        _storage.Set(TemporaryCranesKey, _temporaryCranes);
        return _storage;
    }

    /// <summary>Returns how long a temporary crane lasts; zero for permanent cranes and for other currencies.</summary>
    public static TimeSpan GetDuration(CurrencyType type) => TimeSpan.FromHours(type switch
    {
        CurrencyType.Crane12h => 12,
        CurrencyType.Crane18h => 18,
        CurrencyType.Crane24h => 24,
        CurrencyType.Crane48h => 48,
        CurrencyType.Crane72h => 72,
        _ => 0,
    });

    private IEnumerator Expire(TimingProcess crane)
    {
        yield return crane;
        _temporaryCranes.Remove(crane);
        BuildCountChangedEvent?.Invoke();
        TempCraneCountChangedEvent?.Invoke(-1, CraneCurrency);
    }
}
