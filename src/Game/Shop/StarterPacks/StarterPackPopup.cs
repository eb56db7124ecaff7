/*
 * Presents the starter pack named by the request and closes when that pack is no longer the active
 * one. Create lays out the window, Initialize subscribes to the manager, and OnPopupOpen fills in
 * the rewards, the terms, the timer and the button. The subscription lasts until OnDestroyed, not
 * just while the popup is open, so the handler must cope with having no request.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A pack for beginners: what is in it, what it costs in waiting, how long it is there.</summary>
public sealed class StarterPackPopup : Popup<StarterPackPopupRequest>, IPopupTemplate
{
    private Core.Game _game = null!;
    /// <summary>
    /// Nullable because OnDestroyed checks whether Initialize ever ran.
    /// </summary>
    private StarterPackManager? _manager;

    public required RewardRow Rewards { get; init; }

    /// <summary>The price, which is no money.</summary>
    public required QVBText Terms { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required IAPSaleButton IAPSaleButton { get; init; }

    public override string AnalyticsScreenName => "starter_pack_popup";

    public static Popup Create()
    {
        var (rewards, timer, product) = (RewardRow.Create(), Build.Timer(), IAPSaleButton.Create());
        var (terms, later) = (Build.Strong().Middle().Wrapped(), Build.Button("perhaps_later", Tone.Gray));
        // Hides the element around the button's price, as Terms states the price in days instead.
        product.Price.Object.Parent!.IsActive = false;
        var popup = new StarterPackPopup
        {
            Rewards = rewards,
            Terms = terms,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            IAPSaleButton = product,
        };
        later.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "starter_pack",
            Tone.Purple,
            Build.Column(
                Build.Far, Build.Well(rewards, Build.Far).High(230), terms,
                Build.Row(Build.Near, Build.Body("offer_waits_for").Quiet(), timer).Centred()),
            Build.Row(Build.Near, product.Grow(), later.Grow()),
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_game, _manager) = (stage.Game, stage.Game.Get<StarterPackManager>());
        _manager.ActiveStarterPackChangedEvent += OnActiveStarterPackChanged;
    }

    protected override void OnPopupOpen(StarterPackPopupRequest request)
    {
        // The pack must have a store product; this isn't checked.
        var (pack, product) = (request.StarterPack, request.StarterPack.StoreProduct!);
        TimerView.StartTimer(pack.EndTime);
        Rewards.Show(new Reward(product.Currencies), _game.Balance);
        // The product's dollar price is read as a number of days, and the cast drops the fraction:
        // 4.99 gives 4 days.
        Terms.LocalizedString = Localization.Format(Localization.Key("starter_pack_terms"), Localization.Days((int)product.DollarPrice));
        // Without a full-price product the pack's own product stands in, so both prices come from
        // the same one.
        IAPSaleButton.Initialize(_game.IAPStore, pack.StoreProductFullPrice ?? product, product, isOnSale: true);
    }

    protected override void OnDestroyed()
    {
        if (_manager != null)
            _manager.ActiveStarterPackChangedEvent -= OnActiveStarterPackChanged;
        base.OnDestroyed();
    }

    private void OnActiveStarterPackChanged(StarterPack? pack)
    {
        // A null pack, meaning none is active, also differs from the one shown and closes the
        // popup. A change to the pack already on show leaves it open.
        if (Request != null && Request.StarterPack != pack)
            ClosePopup();
    }
}
