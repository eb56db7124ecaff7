using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The presents that have been gathered. It comes and goes with the button of their event.</summary>
public sealed class HUDPresentsEventCurrencyBar : Component, IHUDPart
{
    private readonly Image _icon;

    public HUDPresentsEventCurrencyBar(GameStage stage)
    {
        var bar = new CurrencyBarView(stage.Game.Balance, CurrencyType.Present, "present", 140, getsMore: false);
        _icon = bar.Object.Get<Sign>()!.Picture!;
        HoverNote.On(bar, "parcels_catch");
        stage.HUD.Gains.CurrencyTargets[CurrencyType.Present] = bar.CurrencyAnimationTarget;
        bar.Object.Add(this);
    }

    public static HUDPlace Place => new(HUDCorner.Wealth, 20, HUDRegionType.PresentsBar);

    // Each event has presents of its own.
    protected override void OnEnabled() =>
        _icon.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(CurrencyType.Present, CurrencySpriteType.Default);
}
