using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>All cranes are at work. The player can hire one more, or wait.</summary>
public sealed class CraneHireBuyPopup : Popup<CraneHireBuyPopupRequest>, IPopupTemplate
{
    private CranesProperties _cranesProperties = null!;
    private Balance _balance = null!;
    private CraneHireBuyPopupRequest? _unanswered;

    public required CurrencyButton HireButton { get; init; }

    public required QVBButton WaitButton { get; init; }

    public override string AnalyticsScreenName => "crane_hire";

    public static Popup Create()
    {
        var (hire, wait) = (Build.Price("crane_hire"), Build.Button("wait", Tone.Gray, "clock").High(100));
        var popup = new CraneHireBuyPopup { HireButton = hire, WaitButton = wait };
        hire.Button.Clicked += popup.OnHireClicked;
        wait.Clicked += popup.OnCloseClicked;
        return popup.In(Build.Window(
            "crane_hire_title",
            Tone.Blue,
            Build.Column(Build.Near, Build.Icon("crane", 170), Build.Strong("crane_hire_text").Middle().Wrapped()),
            Build.Row(Build.Near, hire.Grow(), wait.Grow()),
            width: Build.Narrow));
    }

    public override void Initialize(Model model, PopupViewModel viewModel)
    {
        base.Initialize(model, viewModel);
        (_cranesProperties, _balance) = (model.Game!.Properties.CranesProperties, model.Game.Balance);
    }

    protected override void OnPopupOpen(CraneHireBuyPopupRequest request)
    {
        _unanswered = request;
        HireButton.Initialize(_cranesProperties.HireCost, _balance);
    }

    protected override void OnHandleCloseClicked()
    {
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
        if (TakeRequest() is not { } request)
            return;
        request.OnSuccess(_cranesProperties.HireCost);
        ClosePopup();
    }

    // Every request is answered once.
    private CraneHireBuyPopupRequest? TakeRequest()
    {
        var request = _unanswered;
        _unanswered = null;
        return request;
    }
}
