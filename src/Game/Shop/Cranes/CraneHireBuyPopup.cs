/*
 * Lets the player hire a crane, buy one or wait, and passes the choice to the callbacks of the
 * request. OnPopupOpen keeps the request in _unanswered; hiring and buying go through Answer, and
 * the wait button through OnHandleCloseClicked. Both ways fetch the request with TakeRequest,
 * which empties the field, so a second click finds nothing left to answer. The hire is not paid
 * for here: its price goes to OnSuccess.
 */
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All cranes are at work. The player can hire one more, get one for good, or wait.</summary>
public sealed class CraneHireBuyPopup : Popup<CraneHireBuyPopupRequest>, IPopupTemplate
{
    private Core.Game _game = null!;
    /// <summary>
    /// Set when the popup opens and null again as soon as one of the callbacks is about to be
    /// called.
    /// </summary>
    private CraneHireBuyPopupRequest? _unanswered;

    public required CurrencyButton HireButton { get; init; }

    public required QVBButton WaitButton { get; init; }

    /// <summary>A crane that stays.</summary>
    public required StoreProductLine CraneLine { get; init; }

    private CranesProperties CranesProperties => _game.Properties.CranesProperties;

    public override string AnalyticsScreenName => "crane_hire";

    public static Popup Create()
    {
        var (hire, wait) = (Build.Price("crane_hire"), Build.Button("wait", Tone.Gray, "clock").High(100));
        var crane = StoreProductLine.Create("crane_hire_stays");
        var popup = new CraneHireBuyPopup { HireButton = hire, WaitButton = wait, CraneLine = crane };
        hire.Button.Clicked += popup.OnHireClicked;
        wait.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "crane_hire_title",
            Tone.Blue,
            Build.Column(Build.Near, Build.Icon("crane", 170), Build.Strong("crane_hire_text").Middle().Wrapped(), crane),
            Build.Row(Build.Near, hire.Grow(), wait.Grow()),
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _game = stage.Game;
    }

    protected override void OnPopupOpen(CraneHireBuyPopupRequest request)
    {
        _unanswered = request;
        HireButton.Initialize(CranesProperties.HireCost, _game.Balance);
        var product = _game.IAPStore.Catalog.FindProduct(product =>
            product.Category is StoreProductCategory.Crane && product.GameProductName == CranesProperties.BuyIapGameProductName);
        // A crane from the store leaves nothing to pay, so the invalid currency is passed where a
        // hire passes its cost.
        CraneLine.Initialize(_game, product, () => Answer(Currency.Invalid));
    }

    protected override void OnHandleCloseClicked()
    {
        // After a hire or a purchase the request is already taken, so OnCancel can't follow
        // OnSuccess.
        TakeRequest()?.OnCancel();
        base.OnHandleCloseClicked();
    }

    protected override void OnPopupClosed()
    {
        HireButton.Deinitialize();
        base.OnPopupClosed();
    }

    private void OnHireClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        Answer(CranesProperties.HireCost);
    }

    /// <param name="price">What is still to be paid.</param>
    private void Answer(Currency price)
    {
        // Stops a second answer before it can call OnSuccess or close the popup again.
        if (TakeRequest() is not { } request)
            return;
        // The buyer's callback runs while this popup is still open; the popup closes only when the
        // callback returns.
        request.OnSuccess(price);
        ClosePopup();
    }

    // Every request is answered once.
    private CraneHireBuyPopupRequest? TakeRequest()
    {
        // The field is emptied before the caller invokes anything, so a callback that leads back
        // here gets null.
        var request = _unanswered;
        _unanswered = null;
        return request;
    }
}
