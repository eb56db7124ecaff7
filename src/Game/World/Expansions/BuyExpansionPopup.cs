using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Offers a block of land, for cash or for gold.</summary>
public sealed class BuyExpansionPopup : Popup<BuyExpansionPopupRequest>, IPopupTemplate
{
    private Balance _balance = null!;
    private IExpansionBlock? _expansionBlock;

    public required QVBText Size { get; init; }

    public required SaleTimer SaleTimer { get; init; }

    /// <summary>Both buttons.</summary>
    public required Component Prices { get; init; }

    public required CurrencySaleButton CashButton { get; init; }

    public required CurrencySaleButton GoldButton { get; init; }

    public override string AnalyticsScreenName => "buy_expansion";

    public static Popup Create()
    {
        var (size, cash, gold) = (Build.Chip("build"), Build.SalePrice(), Build.SalePrice());
        var prices = Build.Row(Build.Near, cash.High(76).Grow(), gold.High(76).Grow());
        var timer = new SaleTimer();
        var popup = new BuyExpansionPopup { Size = size.Words!, SaleTimer = timer, Prices = prices, CashButton = cash, GoldButton = gold };
        cash.Button.Clicked += () => popup.OnPurchaseClicked(cash);
        gold.Button.Clicked += () => popup.OnPurchaseClicked(gold);
        return popup.In(Build.Window(
            "land_for_sale",
            Tone.Blue,
            Build.Column(
                Build.Near,
                Build.Card("land_for_sale_sign", Tone.Gray, Build.House("buySign"), size).Wide(300).High(290).Centred(),
                timer.Centred(),
                Build.Strong("land_for_sale_body").Middle().Wrapped()),
            prices,
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _balance = stage.Game.Balance;
    }

    protected override void OnPopupOpen(BuyExpansionPopupRequest request)
    {
        _expansionBlock = request.Block;
        _expansionBlock.UnlockedEvent += OnExpansionUnlocked;
        Size.LocalizedString = Localization.Format(
            Localization.Key("x_tiles"), Localization.Integer(_expansionBlock.BuildableIndices.Count));
        SaleTimer.Show(_expansionBlock.Sale?.EndDateTime);
        GoldButton.Initialize(_expansionBlock.GoldPrice, _expansionBlock.UsualPrices.Gold, _balance);
        CashButton.Initialize(_expansionBlock.CashPrice, _expansionBlock.UsualPrices.Cash, _balance);
    }

    protected override void OnPopupClosed()
    {
        Release();
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    private void OnPurchaseClicked(CurrencySaleButton button)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _expansionBlock?.TryPurchase(button.Price);
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency price) => ClosePopup();

    private void Release()
    {
        if (_expansionBlock != null)
            _expansionBlock.UnlockedEvent -= OnExpansionUnlocked;
        _expansionBlock = null;
    }
}
