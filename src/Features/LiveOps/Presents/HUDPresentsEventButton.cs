using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>HUD button that opens the presents event. When tickets are earned, it shows their number for a moment.</summary>
public sealed class HUDPresentsEventButton : GameplayEventButton<PresentsEvent, PresentsLiveOpsEvent>, IHUDPart
{
    private const float CountSeconds = 3;

    private readonly Balance _balance;
    private readonly PresentsEventManager _manager;
    private readonly IconLabel _count = Build.Chip("ticket");
    private readonly HUDHint _hint;

    public HUDPresentsEventButton(GameStage stage)
        : base(
            stage, stage.Game.PresentsEventManager, "present",
            new HUDRegionHideRequest(
                HUDRegionHideRequestSource.PresentsEvent, new HUDRegionFlags(HUDRegionType.PresentsEventButton, HUDRegionType.PresentsBar)))
    {
        _balance = stage.Game.Balance;
        _manager = stage.Game.PresentsEventManager;
        _hint = new HUDHint(Button, _count, CountSeconds);
        var target = CurrencyAnimationTarget.Create(Button, Button);
        stage.HUD.FlyingPictureTargets.CurrencyTargets[CurrencyType.Ticket] = target;
        target.FlyingCurrencyFinishedPlayingEvent += ShowCount;
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 100, HUDRegionType.PresentsEventButton);

    // The HUD has no permanent counter for tickets.
    private void ShowCount(FlyingObjectData data)
    {
        if (data is not FlyingCurrencyData { Currency: var gain } || HUDHint.IsRequestedHintOpen)
            return;
        _count.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(gain, CurrencySpriteType.Default);
        _count.Words!.LocalizedString = Localization.Integer(_balance.GetValue(gain.Name));
        _hint.Open(isPassing: true);
    }

    protected override void Open(PresentsEvent current) => current.OpenEventPopup();

    protected override void Subscribe(PresentsEvent current) => Listen<Action<bool>>(
        _ => UpdateBadge(), on => _manager.AttentionRequiredChangedEvent += on, on => _manager.AttentionRequiredChangedEvent -= on);

    protected override bool RequiresAttention(PresentsEvent current) => _manager.AttentionRequired;
}
