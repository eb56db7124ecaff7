using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Offers a block of land, for cash or for gold.</summary>
public sealed class BuyExpansionPopup : Popup<BuyExpansionPopupRequest>
{
    private readonly Balance _balance;
    private readonly Sign _size = Build.Chip("build");
    private readonly Card _land;

    public BuyExpansionPopup(GameStage stage)
    {
        _balance = stage.Game.Balance;
        foreach (var button in new[] { CashButton, GoldButton })
            button.Button.Clicked += () => OnPurchaseClicked(button);
        _land = Build.Card("land_for_sale_sign", Tone.Gray, Build.House("buySign"), _size);
        Prices = Build.Row(Build.Near, CashButton.High(76).Grow(), GoldButton.High(76).Grow());
        this.In(Build.Window(
            "land_for_sale",
            Tone.Blue,
            Build.Column(
                Build.Near,
                _land.Wide(300).High(290).Centred(),
                SaleTimer.Centred(),
                Build.Strong("land_for_sale_body").Middle().Wrapped()),
            Prices,
            width: Build.Narrow));
    }

    public CurrencySaleButton CashButton { get; } = Build.SalePrice();

    public CurrencySaleButton GoldButton { get; } = Build.SalePrice();

    public SaleTimer SaleTimer { get; } = new();

    /// <summary>Both buttons.</summary>
    public Component Prices { get; }

    public override string AnalyticsScreenName => "buy_expansion";

    protected override void OnPopupOpen(BuyExpansionPopupRequest request)
    {
        var block = request.Block;
        Listen<Action<IExpansionBlock, Currency>>((_, _) => ClosePopup(), on => block.UnlockedEvent += on, on => block.UnlockedEvent -= on);
        _land.Look = _land.Look.On(block.Ground);
        _size.Words!.LocalizedString = Localization.Format(Localization.Key("x_tiles"), Localization.Integer(block.BuildableIndices.Count));
        SaleTimer.Show(block.Sale?.EndDateTime);
        GoldButton.Initialize(block.GoldPrice, block.UsualPrices.Gold, _balance);
        CashButton.Initialize(block.CashPrice, block.UsualPrices.Cash, _balance);
    }

    private void OnPurchaseClicked(CurrencySaleButton button)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Request?.Block.TryPurchase(button.Price);
    }
}
