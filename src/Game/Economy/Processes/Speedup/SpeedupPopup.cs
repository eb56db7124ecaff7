using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Lets the player finish a process with gold or a video, wait for it, or cancel it.</summary>
public sealed class SpeedupPopup : Popup<SpeedupPopupRequest>
{
    private readonly Balance _balance;
    private readonly GenericPopupImage _image = new();
    private readonly QVBText _text = Build.Body().Quiet().Middle().Wrapped();
    private readonly GenericPopupButton _cancelButton = new();

    public SpeedupPopup(GameStage stage)
    {
        (_balance, ProcessView) = (stage.Game.Balance, new CurrencyUpspeedableProcessView(stage.Game.PopupManager) { CancelButton = _cancelButton });
        _cancelButton.Button.Clicked += OnCancelClicked;
        this.In(Build.PopupFrame(
            default,
            Tone.Blue,
            Build.Column(Build.Near, _image, ProcessView, _text),
            Build.Row(Build.Near, ProcessView.SpeedupButton.Grow(), ProcessView.WatchVideoButton.High(100).Grow(), _cancelButton.High(100).Grow()),
            width: Build.Narrow));
    }

    public CurrencyUpspeedableProcessView ProcessView { get; }

    public override string AnalyticsScreenName => $"speedup_{Request?.AnalyticsScreenName}";

    protected override void OnPopupOpen(SpeedupPopupRequest request)
    {
        Window!.Header.ApplyStyle(request.PopupHeaderStyleType);
        Window.Header.TitleText.ApplySettings(request.Title);
        _image.ApplySettings(request.IconSettings);

        // The card of a building shows the subtitle itself.
        var hasCard = _image.BuildingRoot.Object.IsActive;
        _image.BuildingRoot.Name.ApplySettings(request.Subtitle);
        Window.Header.SubtitleText.ApplySettings(hasCard ? null : request.Subtitle);
        _cancelButton.SetButton(request.CancelButton);
        ProcessView.Initialize(
            request.UpspeedableProcess,
            _balance,
            cost => _text.LocalizedString = Localization.Format(Localization.Key("building_speedup"), Localization.Integer(cost.Value)),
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
