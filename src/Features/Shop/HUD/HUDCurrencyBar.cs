using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>The balance of a currency in the HUD. A click opens the shop for more.</summary>
public class HUDCurrencyBar : Component
{
    /// <param name="use">What the currency is for, as a tooltip.</param>
    public HUDCurrencyBar(GameStage stage, CurrencyType type, IconLabel counter, UIText use)
    {
        Bar = new CurrencyBarView(stage.Game.Balance, type, counter);
        HoverTooltip.On(counter, use);
        Bar.PlusButton.Clicked += () => stage.Game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(type));
        stage.HUD.FlyingPictureTargets.CurrencyTargets[type] = Bar.CurrencyAnimationTarget;
        SaleBanner = CreateSaleBanner(stage.Game.LiveOpsEventQueryManager.GetQuery(type));
        counter.Object.Add(this);
    }

    public CurrencyBarView Bar { get; }

    /// <summary>Appears while packs of the currency are on sale, with the remaining time.</summary>
    public LiveOpsEventUIElementWithTimer SaleBanner { get; }

    private static LiveOpsEventUIElementWithTimer CreateSaleBanner(LiveOpsEventQuery sales)
    {
        var time = Build.Text(default, new TextSize(20, true)).White();
        var star = Build.Burst(size: 46).With(Build.Text(UIText.Literal("%"), new TextSize(24, true)).White(Tone.Red), 0.5f, 0.5f);
        var sign = Build.Framed(Surfaces.Tag, Build.Row(0, Build.Gap(26), time), new Insets(12, 0, 12, 0)).High(36).With(star, 0, 0.5f, 16, 4);
        return new LiveOpsEventUIElementWithTimer(sign, time, sales);
    }
}
