using System.Numerics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>
/// The button in the HUD for the current offer, with its reward and the remaining time. It is only visible while there is an offer and a
/// video is available.
/// </summary>
public sealed class HUDVideoButtonView : HUDButton, IHUDPart
{
    private readonly HUDVideoButtonManager _manager;
    private readonly HUDRegionUpdater _regions;
    private readonly HUDRegionHideRequest _hide = new(HUDRegionHideRequestSource.HUDVideoButton, HUDRegionType.HUDVideoButton);
    private readonly DateTimeTimerView _timer;
    private readonly CurrencyView _reward;

    public HUDVideoButtonView(GameStage stage)
        : base("video", tone: Tone.Purple)
    {
        _manager = stage.Game.HUDVideoButtonManager;
        _regions = stage.HUDRegionUpdater;
        _timer = AddTimer();

        // The main icon of the button shows the reward.
        var (amount, rewardIcon) = (Build.Strong().White().Middle(), (Image)Button.Icons[0]);
        rewardIcon.Transform.Shift = new Vector2(0, 6);
        _reward = amount.Object.Add(new CurrencyView(new CurrencyAmountView(amount), new CurrencyIconView(rewardIcon)));
        Button.With(amount, 0.5f, 0.66f).With(Build.Icon("video", 42), 0.87f, 0.12f);
        Button.Clicked += () => _manager.CurrentOffer?.WatchVideo();
        HoverTooltip.On(Button, () => new UIText(Localization.Format(
            Localization.Key("hud_video"), _manager.CurrentOffer?.Gain ?? Localization.EmptyLocalizedString)));
        var videos = stage.Game.Ads.VideoAds1Manager;
        Listen(Show, on => _manager.OfferChangedEvent += on, on => _manager.OfferChangedEvent -= on);
        Listen(OnAvailabilityChanged, on => videos.AvailabilityChangedEvent += on, on => videos.AvailabilityChangedEvent -= on);
        Show(_manager.CurrentOffer);
        _manager.StartTiming();
    }

    public static HUDPlacement Place => new(HUDCorner.Offers, 900, HUDRegionType.HUDVideoButton);

    protected override void OnDestroyed() => _manager.StopTiming();

    private void OnAvailabilityChanged() => Show(_manager.CurrentOffer);

    private void Show(HUDVideoButtonOffer? offer)
    {
        if (offer is { IsVisible: true })
        {
            _reward.Initialize(offer.Reward);
            _timer.StartTimer(offer.ExpireTime);
            _regions.RequestShow(_hide, showInstant: false);
        }
        else
        {
            _regions.RequestHide(_hide, hideInstant: false);
        }
    }
}
