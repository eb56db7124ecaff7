using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>HUD button that opens the current crane offer. It shows how long the crane is offered, and is hidden if there is no offer.</summary>
public sealed class HUDCraneOfferButton : HUDButton, IHUDPart
{
    private readonly HUDRegionHideRequest _hideRequest = new(HUDRegionHideRequestSource.HUDCraneOfferButton, HUDRegionType.CraneOfferHUDButton);
    private readonly HUDRegionUpdater _regionUpdater;
    private readonly DateTimeTimerView _timer;

    public HUDCraneOfferButton(GameStage stage)
        : base("crane", note: "crane_offer_title", tone: Tone.Purple)
    {
        (_regionUpdater, _timer) = (stage.HUDRegionUpdater, AddTimer());
        var manager = stage.Game.CraneOfferManager;
        Button.Clicked += () => manager.CraneOffer?.ShowOffer();
        Listen(Show, on => manager.OfferChangedEvent += on, on => manager.OfferChangedEvent -= on);
        Show(manager.CraneOffer);
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 201, HUDRegionType.CraneOfferHUDButton);

    private void Show(CraneOffer? offer)
    {
        if (offer is not { CanBeShown: true })
        {
            _regionUpdater.RequestHide(_hideRequest, hideInstant: false);
            return;
        }
        _timer.StartTimer(offer.EndDateTime);
        _regionUpdater.RequestShow(_hideRequest, showInstant: false);
    }
}
