using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>A pack for beginners: what is in it, how long it takes, how long it is there.</summary>
public sealed class StarterPackPopup : Popup<StarterPackPopupRequest>, IPopupTemplate
{
    private Core.Game _game = null!;
    private StarterPackManager? _manager;

    public required RewardRow Rewards { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required IAPSaleButton IAPSaleButton { get; init; }

    public override string AnalyticsScreenName => "starter_pack_popup";

    public static Popup Create()
    {
        var (rewards, timer, product) = (RewardRow.Create(), Build.Timer(), IAPSaleButton.Create());
        var later = Build.Button("perhaps_later", Tone.Gray).High(68);
        var popup = new StarterPackPopup
        {
            Rewards = rewards,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            IAPSaleButton = product,
        };
        later.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "starter_pack",
            Tone.Purple,
            Build.Column(Build.Far, Build.Well(rewards, Build.Far).High(230), Build.Strong("starter_pack_text").Middle().Wrapped(), timer.Centred()),
            Build.Row(Build.Near, product.Grow(), Build.Column(2, Build.Gap(28), later.Stand(Stand.Fill)).Grow()),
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
        var (pack, product) = (request.StarterPack, request.StarterPack.StoreProduct!);
        TimerView.StartTimer(pack.EndTime);
        Rewards.Show(new Reward(product.Currencies), _game.Balance);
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
        if (Request != null && Request.StarterPack != pack)
            ClosePopup();
    }
}
