using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>
/// Offers an additional reward for a video, which starts automatically after a countdown. The player can close the popup instead.
/// </summary>
public sealed class RewardedInterstitialPopup : ToggleableInteractionPopup<RewardedInterstitialPopupRequest>
{
    private readonly Balance _balance;
    private readonly QVBText _description = Build.Body().Middle().Wrapped(), _timeLeft = Build.Strong().Middle();
    private readonly RewardsScrollRect _rewards = new(Build.Narrow - (4 * Build.Edge));
    private readonly WatchVideoButton _watch;
    private readonly DateTimeFormatTimerView _timer;
    private Routine? _countdown;

    public RewardedInterstitialPopup(GameStage stage)
    {
        _balance = stage.Game.Balance;
        var leave = Build.Button("no_thanks", Tone.Red);
        _watch = new WatchVideoButton(stage.Game.PopupManager, "watch", Watch).AtLeast(300);
        leave.Clicked += OnCloseClicked;
        var window = Build.PopupFrame(
            "watch_video", Tone.Purple, Build.Column(Build.Near, _description, _rewards, _timeLeft),
            Build.Row(Build.Near, _watch, leave.AsWideAs(_watch)),
            width: Build.Narrow, canClose: false);
        window.Object.Add(CanvasGroup);
        _timer = _timeLeft.Object.Add(new DateTimeFormatTimerView(_timeLeft) { UseShortTimeSpan = true });
        this.In(window);
    }

    public override string AnalyticsScreenName => "rewarded_interstitial_popup";

    protected override void OnPopupOpen(RewardedInterstitialPopupRequest request)
    {
        base.OnPopupOpen(request);
        Window!.Header.SetTitle(request.Title);
        _description.LocalizedString = request.Description;
        _watch.Initialize(request.RewardedInterstitialAdsManager);
        _rewards.Show(new Reward(request.Currencies), _balance);
        _countdown = StartRoutine(CountDown(request.RewardedInterstitialAdsManager));
    }

    protected override void OnPopupClose(bool instant)
    {
        _countdown?.Stop();
        base.OnPopupClose(instant);
    }

    private IEnumerator CountDown(RewardedInterstitialAdsManager ads)
    {
        StartTimer(ads.CountdownSeconds);
        _timer.StopTimer();
        yield return new WaitUntil(() => ads.IsReady);
        StartTimer(ads.CountdownSeconds - 1);
        yield return new WaitRealSeconds(ads.CountdownSeconds);
        Watch();
    }

    private void StartTimer(int seconds) =>
        _timer.StartTimer(AntiCheatDateTime.UtcNow.AddSeconds(seconds), Localization.Key("video_will_start_in"));

    private bool Watch()
    {
        if (Request is not { } request || !Interactable)
            return true;
        _countdown?.Stop();
        _timer.StopTimer();
        Interactable = false;
        return request.Watch(OnEnded);
    }

    // If the player has cancelled the video, the popup stays open and the player can decide again.
    private void OnEnded(bool isWatched)
    {
        Interactable = true;
        _timeLeft.LocalizedString = Localization.EmptyLocalizedString;
        if (isWatched)
            ClosePopup();
    }
}
