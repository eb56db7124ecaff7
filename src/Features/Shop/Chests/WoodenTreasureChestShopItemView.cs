using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Card of the free chest. A video opens the chest, and then the player has to wait some hours for the next one.</summary>
public sealed class WoodenTreasureChestShopItemView : BaseTreasureChestShopItemView
{
    private readonly Game _game;
    private readonly TreasureChestManager _manager;
    private readonly WatchVideoButton _watchButton;
    private readonly TextBadge _banner = Build.Flag("open_now", Tone.Purple);
    private readonly Component _wait;
    private readonly DateTimeTimerView _timer;
    private readonly FrameViewWithHeader _card;

    public WoodenTreasureChestShopItemView(Game game, TreasureChest chest)
        : base(chest)
    {
        (_game, _manager) = (game, game.TreasureChestManager);
        _watchButton = new WatchVideoButton(
            game.PopupManager, "chest_open_free", _manager.OpenWoodenChest, () => _manager.WoodenChestTimeExpired).High(68).Align(CrossAlignment.Fill);
        _watchButton.Initialize(_manager.WoodenChestVideoAdsManager);
        var time = Build.Strong().White().Middle();
        _wait = Build.Row(Build.Tight, Build.Icon("clock", 40), time).Centred();
        _timer = _wait.Object.Add(new DateTimeTimerView(time));
        _card = CreateCard(Build.Chip("silverKey", "chest_promise_wooden"), Build.Column(Build.Tight, _wait, _watchButton));
        _card.Name.LocalizedString = Localization.Key("free_chest");
        _card.Clicked += _watchButton.Button.Click;
        Listen(OnChestOpenableChanged, on => _manager.ChestOpenableChangedEvent += on, on => _manager.ChestOpenableChangedEvent -= on);
        _card.With(_banner, 0.3f, 0.14f).Object.Add(this);
    }

    public override void Refresh()
    {
        base.Refresh();
        Object.IsActive = ShouldDisplay();
        _banner.Object.IsActive = _card.IsInteractable = _manager.HasOpenableWoodenChest;
        ((TreasureChestIconView)_card.Picture).IsGrey = !_manager.HasOpenableWoodenChest;
        _watchButton.UpdateLook();
        _wait.Object.IsActive = !_manager.WoodenChestTimeExpired;
        if (_manager.WoodenChestTimeExpired)
            _timer.StopTimer();
        else
            _timer.StartTimer(_manager.WoodenChestRefreshTime);
    }

    // From shortly before the chest is due, it is hidden while there is no video that could open it.
    private bool ShouldDisplay() =>
        _manager.WoodenChestTimeRemaining.TotalSeconds
            > _game.Properties.TreasureChestManagerProperties.UnavailableWoodenChestHiddenTimeframeSeconds
        || _manager.WoodenChestVideoAdsManager.HasOffer;

    private void OnChestOpenableChanged(TreasureChestType type)
    {
        if (type is TreasureChestType.Wooden)
            Refresh();
    }
}
