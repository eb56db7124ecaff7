using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Opens when too few cranes are free. The player can hire one for this construction, get a permanent one, or wait.</summary>
public sealed class CraneHireBuyPopup : Popup<CraneHireBuyPopupRequest>
{
    private readonly Game _game;
    private readonly QVBText _need = Build.Strong().Middle().Wrapped();
    private readonly IconLabel _cranes = Build.Reward("crane");
    private readonly Component _craneLine;
    private readonly IAPSaleButton _productButton = new();

    public CraneHireBuyPopup(GameStage stage)
    {
        _game = stage.Game;
        _craneLine = Build.Line(_cranes, Build.Column(Build.Tight, Build.Strong("crane_hire_stays"), _productButton));
        HireButton.Button.Clicked += OnHireClicked;
        WaitButton.Clicked += OnCloseClicked;
        this.In(Build.PopupFrame(
            "crane_hire_title",
            Tone.Blue,
            Build.Column(Build.Near, Build.Icon("crane", 120), _need, Build.Strong("crane_hire_terms").Middle().Wrapped(), _craneLine),
            Build.Row(Build.Near, HireButton.Grow(), WaitButton.Grow()),
            width: Build.Narrow));
    }

    public CurrencyButton HireButton { get; } = Build.Price("crane_hire");

    public QVBButton WaitButton { get; } = Build.Button("wait", Tone.Red, "clock").High(100);

    public override string AnalyticsScreenName => "crane_hire";

    private CranesProperties CranesProperties => _game.Properties.CranesProperties;

    protected override void OnPopupOpen(CraneHireBuyPopupRequest request)
    {
        ShowProduct(request);
        HireButton.Initialize(CranesProperties.HireCost, _game.Balance);
        var needsSeveral = request.RequiredCranes > 1;
        Window!.Header.SetTitle(Localization.Key(needsSeveral ? "crane_hire_several_title" : "crane_hire_title"));
        _need.Object.IsActive = needsSeveral;
        _need.LocalizedString = Localization.Format(
            Localization.Key("crane_hire_several"), Localization.Integer(request.RequiredCranes),
            Localization.Integer(Math.Max(0, _game.CraneManager.AvailableCraneCount)));
    }

    private void ShowProduct(CraneHireBuyPopupRequest request)
    {
        var store = _game.Get<IAPStore>();
        var product = store.Catalog.FindProduct(StoreProductCategory.Crane, CranesProperties.BuyIapGameProductName);
        _craneLine.Object.IsActive = product != null;
        if (product == null)
            return;

        _cranes.Words!.LocalizedString = Localization.Integer(product.Currencies.GetValue(CurrencyType.Crane), NumberFormatting.PlusX);

        // The player may get the crane after this popup was closed and opened for another construction, so the callback keeps its own
        // request.
        _productButton.Initialize(
            store, store.Catalog.GetLowestValueProduct(product) ?? product, product, isOnSale: true, IapSource.CraneHire,
            () => Answer(request, Currency.Invalid));
        _game.GameStats.IAPViewed();
    }

    // Hiring costs nothing if a crane has become free in the meantime.
    private void OnHireClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (Request is { } request)
            Answer(request, _game.CraneManager.AvailableCraneCount >= request.RequiredCranes ? Currency.Invalid : CranesProperties.HireCost);
    }

    /// <inheritdoc cref="CraneHireBuyPopupRequest.Accept"/>
    private void Answer(CraneHireBuyPopupRequest request, Currency price)
    {
        request.Accept(price);
        _game.PopupManager.RemovePopupRequest(request);
    }
}
