using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All cranes are at work. The player can hire one more, get one for good, or wait.</summary>
public sealed class CraneHireBuyPopup : Popup<CraneHireBuyPopupRequest>
{
    private readonly Core.Game _game;
    private readonly StoreProductLine _craneLine;

    public CraneHireBuyPopup(GameStage stage)
    {
        (_game, _craneLine) = (stage.Game, new StoreProductLine(stage.Game, "crane_hire_stays"));
        HireButton.Button.Clicked += OnHireClicked;
        WaitButton.Clicked += OnCloseClicked;
        this.In(Build.Window(
            "crane_hire_title",
            Tone.Blue,
            Build.Column(Build.Near, Build.Icon("crane", 170), Build.Strong("crane_hire_text").Middle().Wrapped(), _craneLine),
            Build.Row(Build.Near, HireButton.Grow(), WaitButton.Grow()),
            width: Build.Narrow));
    }

    public CurrencyButton HireButton { get; } = Build.Price("crane_hire");

    public QVBButton WaitButton { get; } = Build.Button("wait", Tone.Gray, "clock").High(100);

    public override string AnalyticsScreenName => "crane_hire";

    private CranesProperties CranesProperties => _game.Properties.Get<CranesProperties>();

    protected override void OnPopupOpen(CraneHireBuyPopupRequest request)
    {
        HireButton.Initialize(CranesProperties.HireCost, _game.Balance);
        var product = _game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.Crane, CranesProperties.BuyIapGameProductName);
        _craneLine.Initialize(product, () => Answer(Currency.Invalid));
    }

    private void OnHireClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Answer(CranesProperties.HireCost);
    }

    /// <inheritdoc cref="CraneHireBuyPopupRequest.Accept"/>
    private void Answer(Currency price)
    {
        Request?.Accept(price);
        ClosePopup();
    }
}
