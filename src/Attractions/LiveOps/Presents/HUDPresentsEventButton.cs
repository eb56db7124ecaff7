/*
 * Puts a button on the HUD that opens the popup of the current presents event and carries a badge
 * while a milestone can be collected. The constructor makes the button the landing place of flying
 * presents and tickets, and each landing runs ShowCount, which opens a passing hint with the new
 * balance. The badge takes another path: Follow listens to the event, and RequiresAttention gives
 * the condition.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Leads to the presents that have been gathered.</summary>
public sealed class HUDPresentsEventButton : GameplayEventButton<PresentsEvent, PresentsLiveOpsEvent>, IHUDPart
{
    private const float SecondsOfCount = 3;

    private readonly Balance _balance;
    private readonly Sign _count = Build.Chip("present");
    private readonly HUDHint _hint;

    public HUDPresentsEventButton(GameStage stage)
        : base(
            stage, stage.Game.Get<PresentsEventManager>(), "present", "event_parcels_title",
            new HUDRegionHideRequest(HUDRegionHideRequestSource.PresentsEvent, HUDRegionType.PresentsEventButton))
    {
        (_balance, _hint) = (stage.Game.Balance, new HUDHint(Button, _count, SecondsOfCount));
        var (targets, target) = (stage.HUD.Gains.CurrencyTargets, CurrencyAnimationTarget.Create(Button, Button));
        // Both currencies share one target, so the single subscription below catches the landing
        // of either.
        targets[CurrencyType.Present] = targets[CurrencyType.Ticket] = target;
        target.FlyingCurrencyFinishedPlayingEvent += ShowCount;
    }

    public static HUDPlace Place => new(HUDCorner.Offers, 100, HUDRegionType.PresentsEventButton);

    // They have no counter above the town.
    private void ShowCount(FlyingObjectData data)
    {
        // Only flying currency has a balance to show, and a hint that is asking something must not
        // be covered by a count.
        if (data is not FlyingCurrencyData { Currency: var gain } || HUDHint.IsAsking)
            return;
        // The one sign serves presents and tickets in turn, so picture and number are both set
        // anew before the hint opens.
        _count.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(gain, CurrencySpriteType.Default);
        _count.Words!.LocalizedString = Localization.Integer(_balance.GetValue(gain.Name));
        _hint.Open(isPassing: true);
    }

    protected override void Open(PresentsEvent current) => current.OpenEventPopup();

    protected override void Follow(PresentsEvent current) => Listen<Action<bool>>(
        _ => UpdateBadge(), on => current.CanCollectMilestoneChangedEvent += on, on => current.CanCollectMilestoneChangedEvent -= on);

    protected override bool RequiresAttention(PresentsEvent current) => current.CanCollectMilestone;
}
