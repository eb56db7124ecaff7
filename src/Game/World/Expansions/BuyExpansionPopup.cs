using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Offers an expansion block for cash or gold.</summary>
public sealed class BuyExpansionPopup : Popup<BuyExpansionPopupRequest>
{
    private readonly Balance _balance;
    private readonly ISales _sales;
    private readonly BuildingPicture _picture = Build.Picture();
    private readonly IconLabel _size = Build.Chip("build");
    private readonly FrameViewWithHeader _land;

    public BuyExpansionPopup(GameStage stage)
    {
        (_balance, _sales) = (stage.Game.Balance, stage.Game.Sales);
        foreach (var button in new[] { CashButton, GoldButton })
            button.Button.Clicked += () => OnPurchaseClicked(button);
        _picture.Show(Resources.Pictures["buySign"], Resources.Pictures["buySign-shadow"]);
        _land = Build.Card("land_for_sale_sign", Tone.Gray, _picture, _size);
        Prices = Build.Row(Build.Near, CashButton.High(76).Grow(), GoldButton.High(76).Grow());
        this.In(Build.PopupFrame(
            "land_for_sale",
            Tone.Blue,
            Build.Column(
                Build.Near,
                _land.Wide(300).High(290).Centred(),
                Build.Strong("land_for_sale_body").Middle().Wrapped()),
            Prices,
            width: Build.Narrow));
        EventHeader = new EventPopupHeader(Window!.Header);
    }

    public CurrencySaleButton CashButton { get; } = Build.SalePrice();

    public CurrencySaleButton GoldButton { get; } = Build.SalePrice();

    /// <summary>The part of the popup to which the tutorial points.</summary>
    public Component BuyWithGoldMaskTransform => GoldButton;

    public EventPopupHeader EventHeader { get; }

    /// <summary>The row with both buttons.</summary>
    public Component Prices { get; }

    public override string AnalyticsScreenName => "buy_expansion";

    protected override void OnPopupOpen(BuyExpansionPopupRequest request)
    {
        var block = request.Block;
        Listen<Action<IExpansionBlock, Currency>>((_, _) => ClosePopup(), on => block.UnlockedEvent += on, on => block.UnlockedEvent -= on);
        _land.Style = _land.Style.On(block.Ground);
        _size.Words!.LocalizedString = Localization.Format(Localization.Key("x_tiles"), Localization.Integer(block.BuildableIndices.Count));
        EventHeader.Show(block.Sale?.EndDateTime, PopupHeaderStyleType.Square_White);
        GoldButton.Initialize(block.SaleGoldPrice, block.GoldPrice, _balance, _sales.FindExpansionSale(block.SaleGoldPrice));
        CashButton.Initialize(block.SaleCashPrice, block.CashPrice, _balance, _sales.FindExpansionSale(block.SaleCashPrice));
    }

    protected override void OnPopupClosed()
    {
        EventHeader.Hide();
        base.OnPopupClosed();
    }

    // The displayed price counts, even if a sale has ended since.
    private void OnPurchaseClicked(CurrencySaleButton button)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Request?.Block.TryPurchase(button.Price);
    }
}
