using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>The cranes of an event island. The player has them as a currency. If all are busy, another one may be for hire.</summary>
public sealed class EventIslandCraneManager(
    StorageDictionary storage, Balance balance, Timing timing, PopupManager popupManager, Currency extraCraneCost)
    : ICraneManager, IStorable
{
    private readonly CraneBuilds _builds = new(storage, timing, $"[{nameof(EventIslandCraneManager)}] ");

    public event Action AvailableCranesChangedEvent
    {
        add => _builds.ChangedEvent += value;
        remove => _builds.ChangedEvent -= value;
    }

    public Sprite CranePicture => CurrencySpriteAssetCollection.GetCurrencySprite(CurrencyType.EventIsland_Crane, CurrencySpriteType.Default)!;

    public long TotalCranes => balance.GetValue(CurrencyType.EventIsland_Crane);

    public int OccupiedCranes => _builds.OccupiedCranes.Total;

    /// <summary>Negative while hired cranes are working.</summary>
    public long AvailableCranes => TotalCranes - OccupiedCranes;

    public bool HasTemporaryCraneAvailable => false;

    public void StartTracking(string identifier, double finishTime, int craneCount, bool isUsingTemporaryCrane) =>
        _builds.Start(identifier, finishTime, craneCount, isUsingTemporaryCrane);

    public void FinishTracking(string identifier) => _builds.Finish(identifier);

    public void CheckCraneAvailable(Action<Currency> onAvailable, Action? onCancel, int requiredCranes)
    {
        if (AvailableCranes >= requiredCranes)
        {
            onAvailable(Currency.Invalid);
            return;
        }
        var request = new GenericPopupRequest("crane_unavailable").SetIcon(CranePicture);
        popupManager.RequestInActiveSequence(extraCraneCost.IsValid
            ? request
                .SetTexts(
                    Localization.Key("hire_extra_builder"),
                    Localization.Format(Localization.Key("too_many_builds"), Localization.Integer((int)TotalCranes)))
                .SetLeftButton(extraCraneCost, () => onAvailable(AvailableCranes >= requiredCranes ? Currency.Invalid : extraCraneCost))
                .SetRightCancelButton(onCancel)
            : request
                .SetTexts(Localization.Key("builders"), Localization.Key("all_builders_are_occupied"))
                .SetLeftOkButton(onCancel));
    }

    public StorageDictionary Serialize() => _builds.Serialize();
}
