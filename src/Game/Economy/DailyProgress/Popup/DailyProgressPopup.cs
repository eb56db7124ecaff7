using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Shows the daily rewards above a progress bar. If a reward is due, the player closes the popup by collecting it.</summary>
public sealed class DailyProgressPopup : Popup<DailyProgressPopupRequest>
{
    private const int RewardCount = 5;

    private readonly DailyProgressManager _manager;
    private readonly DailyProgressBarView _progressBar;
    private readonly QVBText _text = Build.Strong("daily_progress_body").Quiet().Middle();
    private readonly QVBButton _leaveButton = Build.Button().AtLeast(340);

    public DailyProgressPopup(GameStage stage)
    {
        _manager = stage.Game.DailyProgressManager;
        Listen(OnCloseClicked, on => _manager.RewardCollectedEvent += on, on => _manager.RewardCollectedEvent -= on);
        CollectButton.Clicked += () => _manager.PendingReward?.Collect();
        _leaveButton.Clicked += OnCloseClicked;

        _progressBar = new DailyProgressBarView(_manager, [.. Enumerable.Range(0, RewardCount).Select(_ => new DailyProgressRewardView())]);
        this.In(Build.PopupFrame(
            "welcome_back",
            Tone.Blue,
            Build.Column(Build.Far, _text, _progressBar),
            Build.Row(Build.Near, CollectButton, _leaveButton),
            width: Build.Large,
            canClose: false));
    }

    public QVBButton CollectButton { get; } = Build.Button("open_reward").AtLeast(340);

    public override string AnalyticsScreenName => "daily_progress";

    protected override void OnPopupOpen(DailyProgressPopupRequest request)
    {
        _progressBar.Initialize();
        CollectButton.Object.IsActive = _manager.HasPendingReward;
        _leaveButton.Object.IsActive = !_manager.HasPendingReward;

        // A new player can't be welcomed back.
        Window!.Header.SetTitle(Localization.Key(_manager.CurrentDay > 1 ? "welcome_back" : "daily_progress_first_day"));
        _text.Object.IsActive = _manager.HasPendingReward;
        var days = _manager.ProgressRemaining;
        _leaveButton.Texts[0].LocalizedString = Localization.Format(Localization.PluralKey("days_to_go", days), Localization.Integer(days));
    }

    protected override void OnPopupOpened()
    {
        base.OnPopupOpened();
        _progressBar.PlayAnimation();
    }
}
