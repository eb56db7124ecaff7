using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Shows the key deals. The player can wait for the next ones, or get them at once for gold.</summary>
public sealed class KeyDealsPopup : Popup<KeyDealsPopupRequest>
{
    private readonly List<KeyDealView> _views = [];
    private readonly Game _game;
    private readonly KeyDealsManager _manager;
    private readonly EqualCellGrid _deals = Build.Grid(3, Build.Near);
    private readonly DateTimeTimerView _timer = Build.Countdown();
    private readonly CurrencyButton _refreshButton = Build.Price("key_deals_refresh");

    public KeyDealsPopup(GameStage stage)
    {
        (_game, _manager) = (stage.Game, stage.Game.KeyDealsManager);
        _refreshButton.Button.Clicked += _manager.BuyKeyDealsRefresh;
        this.In(Build.PopupFrame(
            "key_deals",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Row(
                    Build.Edge, Build.Strong("key_deals_text").Quiet().Wrapped().Grow(),
                    new KeyBars(_game.Balance, CurrencyType.SilverKey, CurrencyType.GoldKey)),
                _deals,
                Build.Row(Build.Near, Build.Strong("key_deals_stay"), _timer, _refreshButton.AtLeast(280)))));
    }

    public override string AnalyticsScreenName => "key_deals";

    protected override void OnPopupOpen(KeyDealsPopupRequest request)
    {
        _refreshButton.Initialize(_manager.RefreshCost, _game.Balance);
        Listen(ShowDeals, on => _manager.KeyDealsChangedEvent += on, on => _manager.KeyDealsChangedEvent -= on);
        ShowDeals();
    }

    private void ShowDeals()
    {
        _timer.StartTimer(_manager.RefreshTime);
        for (var index = 0; index < Math.Max(_views.Count, _manager.KeyDeals.Count); index++)
        {
            if (index == _views.Count)
            {
                _views.Add(new KeyDealView(_game));
                _views[index].Object.SetParent(_deals.Object);
            }
            _views[index].Object.IsActive = index < _manager.KeyDeals.Count;
            if (index < _manager.KeyDeals.Count)
                _views[index].Initialize(_manager.KeyDeals[index]);
        }
    }
}
