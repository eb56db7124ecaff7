using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Something takes its time. The player can pay, wait, or call it off.</summary>
public sealed class SpeedupPopup : Popup<SpeedupPopupRequest>, IPopupTemplate
{
    private Balance _balance = null!;

    public required GenericPopupImage Image { get; init; }

    public required QVBText BodyText { get; init; }

    public required CurrencyUpspeedableProcessView ProcessView { get; init; }

    public required GenericPopupButton CancelButton { get; init; }

    public override string AnalyticsScreenName => $"speedup_{Request?.AnalyticsScreenName}";

    public static Popup Create()
    {
        var body = Build.Body().Quiet().Middle().Wrapped();
        var image = GenericPopupImage.Create();
        var process = CurrencyUpspeedableProcessView.Create();
        var cancel = GenericPopupButton.Create();
        var popup = new SpeedupPopup
        {
            Image = image,
            BodyText = body,
            ProcessView = process,
            CancelButton = cancel,
        };
        cancel.Button.Clicked += popup.OnCancelClicked;
        return popup.In(Build.Window(
            default,
            Tone.Blue,
            Build.Column(Build.Near, image, process, body),
            Build.Row(Build.Near, process.SpeedupButton.Grow(), cancel.High(100).Grow()),
            width: Build.Narrow));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _balance = stage.Game.Balance;
    }

    protected override void OnPopupOpen(SpeedupPopupRequest request)
    {
        Window!.Header.SetTitle(request.Title);
        Image.ApplySettings(request.IconSettings);

        // The name is on the ribbon already.
        Image.BuildingRoot.Name.LocalizedString = request.Subtitle;
        CancelButton.SetButton(request.CancelButton);
        ProcessView.Initialize(
            request.UpspeedableProcess,
            _balance,
            cost => BodyText.LocalizedString = Localization.Format(Localization.Key("building_speedup"), Localization.Integer(cost.Value)),
            ClosePopup);
    }

    protected override void OnPopupClosed()
    {
        ProcessView.Deinitialize();
        base.OnPopupClosed();
    }

    private void OnCancelClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        var action = Request?.CancelButton?.Action;
        ClosePopup();
        action?.Invoke();
    }
}
