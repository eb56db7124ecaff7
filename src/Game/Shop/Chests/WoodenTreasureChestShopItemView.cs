/*
 * Shows the wooden chest with a countdown while it is not ready and a button that opens it. Create
 * builds the card, wires the clicks and subscribes to the manager's event, and Refresh then copies
 * the manager's state to the card. Refresh runs when the chest tab is shown and when the event
 * names the wooden chest. The subscription lasts until OnDestroyed.
 */
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The free chest: a film opens it, and then it takes some hours until there is another one.</summary>
public sealed class WoodenTreasureChestShopItemView : BaseTreasureChestShopItemView
{
    private TreasureChestManager _manager = null!;

    public required QVBButton WatchVideoButton { get; init; }

    public required DateTimeTimerView Timer { get; init; }

    public required SceneObject Hourglass { get; init; }

    public required SceneObject Banner { get; init; }

    public static WoodenTreasureChestShopItemView Create(Core.Game game, TreasureChest chest)
    {
        var (watch, time) = (Build.Button("chest_open_free", icon: "video").High(68).Stand(Stand.Fill), Build.Strong().White().Middle());
        var wait = Build.Row(Build.Tight, Build.Icon("clock", 40), time).Centred();
        var (card, banner) = (
            CreateCard(chest, Build.Chip("coin", "chest_promise_wooden"), Build.Column(Build.Tight, wait, watch)), Build.Flag("open_now", Tone.Purple));
        card.With(banner, 0.3f, 0.14f);
        var view = card.Object.Add(new WoodenTreasureChestShopItemView
        {
            Game = game,
            TreasureChest = chest,
            WatchVideoButton = watch,
            Timer = wait.Object.Add(new DateTimeTimerView { TimerLabel = time }),
            Hourglass = wait.Object,
            Banner = banner.Object,
        });
        // Has to be set before the first Refresh and before the event can arrive, as both read it.
        // Create itself doesn't refresh the card.
        view._manager = game.Get<TreasureChestManager>();
        view._manager.ChestOpenableChangedEvent += view.OnChestOpenableChanged;
        watch.Clicked += () => view._manager.OpenWoodenChest();
        // A press on the card is passed on to the button, so both take the same way to
        // OpenWoodenChest.
        card.Clicked += watch.Click;
        return view;
    }

    public override void Refresh()
    {
        // Any one of three conditions shows the card: a long wait, the feature flag, or a video
        // that is ready. With a hidden timeframe of 600 seconds, a chest that is 900 seconds away
        // is shown without a video, but at exactly 600 it needs the flag or a video.
        Object.IsActive = ShouldDisplay();
        Banner.IsActive = WatchVideoButton.IsInteractable = _manager.HasOpenableWoodenChest;
        Hourglass.IsActive = !_manager.WoodenChestTimeExpired;
        // The countdown runs only while there is time left; otherwise it is stopped and its row is
        // hidden by the line above.
        if (_manager.WoodenChestTimeExpired)
            Timer.StopTimer();
        else
            Timer.StartTimer(_manager.WoodenChestRefreshTime);
    }

    /// <summary>
    /// The event holds a reference to this view, so without this the manager would go on refreshing
    /// a destroyed card.
    /// </summary>
    protected override void OnDestroyed() => _manager.ChestOpenableChangedEvent -= OnChestOpenableChanged;

    // Nobody is shown a chest that he can't open when it is there.
    private bool ShouldDisplay() =>
        _manager.WoodenChestTimeRemaining.TotalSeconds
            > Game.Properties.Get<TreasureChestManagerProperties>().UnavailableWoodenChestHiddenTimeframeSeconds
        || Game.Properties.FeatureFlagProperties.DisplayOfferEvenWhenNoAdIsAvailable
        || _manager.WoodenChestVideoAdsManager.IsReady;

    private void OnChestOpenableChanged(TreasureChestType type)
    {
        if (type is TreasureChestType.Wooden)
            Refresh();
    }
}
