using Harborside.Game.Core;
using Harborside.Game.Economy;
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
        counter.Object.Add(this);
    }

    public CurrencyBarView Bar { get; }
}
