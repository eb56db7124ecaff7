using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>HUD part with cash, gold and cranes. The presents of the event and a sign for sales appear below them.</summary>
public sealed class HUDCurrencyBars : Component, IHUDPart
{
    public HUDCurrencyBars(GameStage stage)
    {
        var (game, targets) = (stage.Game, stage.HUD.FlyingPictureTargets.CurrencyTargets);
        Currencies =
            [new CurrencyBarView(game.Balance, CurrencyType.Cash, 224), new CurrencyBarView(game.Balance, CurrencyType.Gold, 168)];
        foreach (var bar in Currencies)
        {
            HoverTooltip.On(bar, new UIText(CurrencySpriteAssetCollection.GetAsset(bar.CurrencyType).Use));
            bar.PlusButton.Clicked += () => game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(bar.CurrencyType));
            targets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        }
        Cranes = new CraneBarView(game.CraneManager, 152);
        Cranes.With(new HUDCraneOffer(game.Get<CraneOfferManager>()), 0.5f, 1, down: 36);
        HoverTooltip.On(Cranes, new UIText(CurrencySpriteAssetCollection.GetAsset(CurrencyType.Crane).Use));
        targets[CurrencyType.Crane] = Cranes.CurrencyAnimationTarget;
        var (saleSign, presents) = (CreateSaleSign(game.LiveOpsEventQueryManager), HUDPresentsEventCurrencyBar.Create(stage));
        Build.Row(HUDView.CounterGap, [.. Currencies, Cranes])
            .Over(Build.Row(Build.Tight, saleSign, presents), 0, 1, 0, 44)
            .Object.Add(this);
    }

    public static HUDPlacement Place => new(HUDCorner.Wealth, 10, HUDRegionType.CurrencyBars);

    public IReadOnlyList<CurrencyBarView> Currencies { get; }

    public CraneBarView Cranes { get; }

    /// <summary>Creates the sign that appears while packs of cash or gold, or a chest, are on sale, with the remaining time.</summary>
    private static LiveOpsEventUIElementWithTimer CreateSaleSign(LiveOpsEventQueryManager events)
    {
        var time = Build.Text(default, new TextSize(20, true)).White();
        var star = Build.Burst(size: 46).With(Build.Text(UIText.Literal("%"), new TextSize(24, true)).White(Tone.Red), 0.5f, 0.5f);
        var sign = Build.Framed(Surfaces.Tag, Build.Row(0, Build.Gap(26), time), new Insets(12, 0, 12, 0)).High(36).With(star, 0, 0.5f, 16, 4);
        var sales = events.GetQuery(liveOpsEvent => liveOpsEvent is IAPSaleEventBase sale
            && (sale.IsRelevantForCategory(StoreProductCategory.Shop) || sale.IsRelevantForCategory(StoreProductCategory.Chest)));
        return new LiveOpsEventUIElementWithTimer(sign, time, sales);
    }
}
