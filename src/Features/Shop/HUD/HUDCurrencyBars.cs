using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>HUD part with cash, gold and cranes. The presents of the event and the signs for sales appear below them.</summary>
public sealed class HUDCurrencyBars : Component, IHUDPart
{
    /// <summary>The distance of the signs for sales from the lower edge of the counters.</summary>
    public const float BannerBelow = 44;

    private const float CashWidth = 224;

    public HUDCurrencyBars(GameStage stage)
    {
        var cash = new HUDCurrencyBar(stage, CurrencyType.Cash, Build.Counter("", CashWidth), GetUse(CurrencyType.Cash));
        var gold = new HUDCurrencyBar(stage, CurrencyType.Gold, Build.Counter("", 168), GetUse(CurrencyType.Gold));
        Currencies = [cash.Bar, gold.Bar];
        Cranes = new CraneBarView(stage.Game.CraneManager, 152);
        Cranes.With(new HUDCraneOffer(stage.Game.CraneOfferManager), 0.5f, 1, down: 36);
        HoverTooltip.On(Cranes, GetUse(CurrencyType.Crane));
        stage.HUD.FlyingPictureTargets.CurrencyTargets[CurrencyType.Crane] = Cranes.CurrencyAnimationTarget;
        Build.Row(HUDView.CounterGap, cash, gold, Cranes)
            .Over(Build.Row(Build.Tight, CreateSaleBanner(stage, CurrencyType.Cash), HUDPresentsEventCurrencyBar.Create(stage)), 0, 1, 0, BannerBelow)
            .Over(CreateSaleBanner(stage, CurrencyType.Gold), 0, 1, CashWidth + HUDView.CounterGap, BannerBelow)
            .Object.Add(this);
    }

    public static HUDPlacement Place => new(HUDCorner.Wealth, 10, HUDRegionType.CurrencyBars);

    public IReadOnlyList<CurrencyBarView> Currencies { get; }

    public CraneBarView Cranes { get; }

    /// <summary>Creates a sign that appears while packs of the currency are on sale, with the remaining time.</summary>
    public static LiveOpsEventUIElementWithTimer CreateSaleBanner(GameStage stage, CurrencyType type)
    {
        var time = Build.Text(default, new TextSize(20, true)).White();
        var star = Build.Burst(size: 46).With(Build.Text(UIText.Literal("%"), new TextSize(24, true)).White(Tone.Red), 0.5f, 0.5f);
        var sign = Build.Framed(Surfaces.Tag, Build.Row(0, Build.Gap(30), time), new Insets(12, 0, 12, 0)).High(36).With(star, 0, 0.5f, 16, 4);
        var timer = sign.Object.Add(new DateTimeTimerView(time) { UseShortTimeSpan = true });
        return sign.Object.Add(new LiveOpsEventUIElementWithTimer(stage.Game.LiveOpsEventQueryManager.GetQuery(type), timer));
    }

    private static UIText GetUse(CurrencyType type) => new(CurrencySpriteAssetCollection.GetAsset(type).Use);
}
