using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All cranes are at work, or all but too few. The player can shorten the next one's work, hire another for this build, get one for good, or wait.</summary>
public sealed class CraneHireBuyPopup : Popup<CraneHireBuyPopupRequest>
{
    private readonly Core.Game _game;
    private readonly QVBText _need = Build.Strong().Middle().Wrapped(), _text = Build.Strong().Middle().Wrapped();
    private readonly QVBText _wait = Build.Strong().Wrapped();
    private readonly TimingFormatTimerView _timer;
    private readonly Inset _nextLine, _offerLine;
    private readonly StoreProductLine _craneLine;
    private Building? _next;

    public CraneHireBuyPopup(GameStage stage)
    {
        (_game, _craneLine) = (stage.Game, new StoreProductLine(stage.Game, "crane_hire_stays"));
        _nextLine = Build.Line(Build.Icon("clock", 64), _wait, SoonerButton.AtLeast(220)).High(96);
        _timer = _nextLine.Object.Add(new TimingFormatTimerView(_wait));
        var showOffer = Build.Little("show_me", Tone.Purple);
        showOffer.Clicked += stage.Game.Get<CraneOfferManager>().ShowOffer;
        _offerLine = Build.Line(Build.Icon("crane", 64), Build.Strong("crane_hire_stays"), showOffer.AtLeast(220)).High(96);
        SoonerButton.Clicked += OnSoonerClicked;
        HireButton.Button.Clicked += OnHireClicked;
        WaitButton.Clicked += OnCloseClicked;
        this.In(Build.Window(
            "crane_hire_title",
            Tone.Blue,
            Build.Column(Build.Near, Build.Icon("crane", 120), _need, _text, _nextLine, _offerLine, _craneLine),
            Build.Row(Build.Near, HireButton.Grow(), WaitButton.Grow()),
            width: Build.Narrow));
    }

    public CurrencyButton HireButton { get; } = Build.Price("crane_hire");

    /// <summary>Leads to the building whose crane is free next.</summary>
    public QVBButton SoonerButton { get; } = Build.Little("crane_sooner");

    public QVBButton WaitButton { get; } = Build.Button("wait", Tone.Red, "clock").High(100);

    public override string AnalyticsScreenName => "crane_hire";

    private CranesProperties CranesProperties => _game.Properties.Get<CranesProperties>();

    protected override void OnPopupOpen(CraneHireBuyPopupRequest request)
    {
        var product = _game.Get<IAPStore>().Catalog.FindProduct(StoreProductCategory.Crane, CranesProperties.BuyIapGameProductName);
        _craneLine.Initialize(product, () => Answer(Currency.Invalid));
        _offerLine.Object.IsActive = _game.Get<CraneOfferManager>().CraneOffer is CraneOfferCurrency;
        HireButton.Initialize(CranesProperties.HireCost, _game.Balance);
        var needsSeveral = request.RequiredCranes > 1;
        Window!.Header.SetTitle(Localization.Key(needsSeveral ? "crane_hire_several_title" : "crane_hire_title"));
        _need.Object.IsActive = needsSeveral;
        ShowNext(request);
    }

    // The player wants to build: with the first free crane he does, and nobody pays for one that he has.
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Request is not { } request || _game.PopupManager.TopPopupRequest != request)
            return;
        if (_game.CraneManager.AvailableCraneCount >= request.RequiredCranes)
            Answer(Currency.Invalid);
        else if (_next is { CraneWork: null })
            ShowNext(request);
    }

    private void ShowNext(CraneHireBuyPopupRequest request)
    {
        _need.LocalizedString = Localization.Format(
            Localization.Key("crane_hire_several"), Localization.Integer(request.RequiredCranes),
            Localization.Integer(Math.Max(0, _game.CraneManager.AvailableCraneCount)));
        _next = BusyCranes.FindNext(_game, request.RequiredCranes);
        _nextLine.Object.IsActive = _next != null;
        if (_next?.CraneWork is { } work)
            _timer.StartTimer(work, Localization.Key("crane_next"));

        _text.LocalizedString = Localization.Key("crane_hire_terms");
    }

    private void OnSoonerClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        if (_next is { CraneWork: not null } next)
            _game.PopupManager.RequestInActiveSequence(next.OfferCraneSpeedup());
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
