using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Cash, gold and cranes.</summary>
public sealed class HUDCurrencyBars : Component, IHUDPart
{
    // Pictures stand out at the beginning of a counter.
    private const float Gap = 36;

    public static HUDPlace Place => new(HUDCorner.Wealth, 10, HUDRegionType.CurrencyBars);

    public required IReadOnlyList<CurrencyBarView> Currencies { get; init; }

    public required CraneBarView Cranes { get; init; }

    public static Component Create(GameStage stage)
    {
        var game = stage.Game;
        CurrencyBarView[] currencies =
            [CurrencyBarView.Create(CurrencyType.Cash, "cash", 224), CurrencyBarView.Create(CurrencyType.Gold, "gold", 168)];
        foreach (var bar in currencies)
        {
            bar.Initialize(game.Balance);
            bar.PlusButton.Clicked += () => game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(bar.CurrencyType));
            stage.HUD.Gains.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        }
        var (cranes, offer) = (CraneBarView.Create(160), HUDCraneOffer.Create());
        cranes.With(offer, 0.5f, 1, down: 36);
        cranes.Initialize(game.CraneManager);
        offer.Initialize(game.CraneOfferManager);
        stage.HUD.Gains.CurrencyTargets[CurrencyType.Crane] = cranes.CurrencyAnimationTarget;
        return Build.Row(Gap, [.. currencies, cranes]).Over(HUDPurse.Create(game.Balance), 0, 1, 0, 44).Object.Add(new HUDCurrencyBars { Currencies = currencies, Cranes = cranes });
    }
}
