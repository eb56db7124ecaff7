using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows the content and the waiting time of a starter pack, and how long it is offered.</summary>
public sealed class StarterPackPopup : Popup<StarterPackPopupRequest>
{
    private readonly Game _game;
    private readonly RewardDistributorView _distributorView;
    private readonly RewardsScrollRect _rewards = new(Build.Narrow - (4 * Build.Edge));
    private readonly DateTimeFormatTimerView _timer;
    private readonly IAPSaleButton _productButton = new();

    public StarterPackPopup(GameStage stage)
    {
        (_game, _distributorView) = (stage.Game, stage.RewardDistributorView);
        var manager = _game.StarterPackManager;
        Listen(CloseIfOver, on => manager.ActiveStarterPackChangedEvent += on, on => manager.ActiveStarterPackChangedEvent -= on);
        var time = Build.Body().Quiet().Middle();
        _timer = time.Object.Add(new DateTimeFormatTimerView(time));
        var later = Build.Button("perhaps_later", Tone.Red).High(IAPButton.Height);
        later.Clicked += OnCloseClicked;
        this.In(Build.PopupFrame(
            "starter_pack",
            Tone.Purple,
            Build.Column(Build.Far, Build.Well(_rewards, Build.Far).High(230), time),
            Build.Row(Build.Near, _productButton.Grow(), later.Grow().Align(CrossAlignment.End)),
            width: Build.Narrow));
    }

    public override string AnalyticsScreenName => "starter_pack_popup";

    protected override void OnPopupOpen(StarterPackPopupRequest request)
    {
        var (pack, product) = (request.StarterPack, request.StarterPack.StoreProduct!);
        _timer.StartTimer(pack.EndTime, Localization.Key("offer_waits_for"));
        _rewards.Show(product.Currencies, _distributorView);
        _productButton.Initialize(
            _game.Get<IAPStore>(), pack.StoreProductFullPrice ?? product, product, isOnSale: true, IapSource.StarterPackPopup);
    }

    private void CloseIfOver(StarterPack? pack)
    {
        if (Request != null && Request.StarterPack != pack)
            ClosePopup();
    }
}
