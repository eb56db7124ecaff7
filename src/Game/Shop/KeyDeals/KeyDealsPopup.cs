/*
 * Shows the current key deals in a grid, with a countdown to the next change and a button that
 * buys a refresh. Initialize subscribes ShowDeals to the manager's change event until the popup is
 * destroyed, and OnPopupOpen calls it as well, so both lead to the same drawing code. The cards in
 * _views are kept between openings: closing unbinds them, and ShowDeals binds them again.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Buildings for keys: some for now, others later, or at once for gold.</summary>
public sealed class KeyDealsPopup : Popup<KeyDealsPopupRequest>, IPopupTemplate
{
    private readonly List<KeyDealView> _views = [];
    private Core.Game _game = null!;
    private KeyDealsManager? _manager;

    public required Cells Deals { get; init; }

    public required DateTimeTimerView TimerView { get; init; }

    public required CurrencyButton RefreshButton { get; init; }

    public required IReadOnlyList<CurrencyBarView> CurrencyBars { get; init; }

    public override string AnalyticsScreenName => "key_deals";

    public static Popup Create()
    {
        CurrencyBarView[] bars =
            [CurrencyBarView.Create(CurrencyType.SilverKey, "silverKey", 190), CurrencyBarView.Create(CurrencyType.GoldKey, "goldenKey", 190)];
        var (deals, timer, refresh) = (Build.Grid(3, Build.Near), Build.Timer(), Build.Price("key_deals_refresh"));
        var popup = new KeyDealsPopup
        {
            Deals = deals,
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words! }),
            RefreshButton = refresh,
            CurrencyBars = bars,
        };
        // The manager is read at the click and not here, because Create runs before Initialize has
        // set it.
        refresh.Button.Clicked += () => popup._manager!.BuyKeyDealsRefresh();
        return popup.In(Build.Window(
            "key_deals",
            Tone.Blue,
            Build.Column(
                Build.Far,
                Build.Row(Build.Edge, Build.Strong("key_deals_text").Quiet().Wrapped().Grow(), Build.Row(Build.Far, bars)),
                deals,
                Build.Row(Build.Near, timer, refresh.AtLeast(280)))));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_game, _manager) = (stage.Game, stage.Game.Get<KeyDealsManager>());
        foreach (var bar in CurrencyBars)
            bar.Initialize(_game.Balance);
        // Made once and kept while the popup is closed, which is why ShowDeals tests IsOpen.
        _manager.KeyDealsChangedEvent += ShowDeals;
    }

    protected override void OnPopupOpen(KeyDealsPopupRequest request)
    {
        RefreshButton.Initialize(_manager!.RefreshCost, _game.Balance);
        ShowDeals();
    }

    protected override void OnPopupClosed()
    {
        RefreshButton.Deinitialize();
        // The cards stay in the grid but stop listening to their deals, so a closed popup doesn't
        // redraw them.
        _views.ForEach(view => view.Deinitialize());
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        // The manager is null if the popup is destroyed before Initialize, and then there is no
        // subscription to end.
        if (_manager != null)
            _manager.KeyDealsChangedEvent -= ShowDeals;
        base.OnDestroyed();
    }

    private void ShowDeals()
    {
        // Changes while the popup is closed are dropped, as the next opening draws the current
        // deals anyway. IsOpen has to be true by the time OnPopupOpen calls this.
        if (!IsOpen)
            return;
        TimerView.StartTimer(_manager!.RefreshTime);
        // Runs over the larger of the two counts to reach surplus cards too. With 6 cards and 4
        // deals, places 0 to 3 are bound and 4 and 5 hidden; with 3 cards and 4 deals, a fourth
        // card is made at place 3.
        for (var index = 0; index < Math.Max(_views.Count, _manager.KeyDeals.Count); index++)
        {
            // True only when there are more deals than cards. One card is added at a time, so the
            // index is valid right after.
            if (index == _views.Count)
            {
                _views.Add(KeyDealView.Create());
                _views[index].Object.SetParent(Deals.Object);
            }
            _views[index].Object.IsActive = index < _manager.KeyDeals.Count;
            if (index < _manager.KeyDeals.Count)
                _views[index].Initialize(_manager.KeyDeals[index], _game);
        }
    }
}
