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
    private readonly RewardDistributorView _distributorView;
    private readonly QVBText _description = Build.Body().Middle().Wrapped(), _timeLeft = Build.Strong().Middle();
    private readonly RewardsScrollRect _rewards = new(Build.Narrow - (4 * Build.Edge));
    private readonly WatchVideoButton _watch;
    private Routine? _countdown;
    private int _secondsPassed;

    public RewardedInterstitialPopup(GameStage stage)
    {
        _distributorView = stage.RewardDistributorView;
        var leave = Build.Button("no_thanks", Tone.Red);
        _watch = new WatchVideoButton(stage.Game.PopupManager, "watch", WatchAd).AtLeast(300);
        leave.Clicked += OnCloseClicked;
        var window = Build.PopupFrame(
            "watch_video", Tone.Purple, Build.Column(Build.Near, _description, _rewards, _timeLeft),
            Build.Row(Build.Near, _watch, leave.AsWideAs(_watch)),
            width: Build.Narrow, canClose: false);
        window.Object.Add(CanvasGroup);
        this.In(window);
    }

    public override string AnalyticsScreenName => "rewarded_interstitial_popup";

    /// <summary>The time until the video starts.</summary>
    public int CurrentSecondsLeft => Request!.RewardedInterstitialAdsManager.CountdownSeconds - _secondsPassed;

    protected override void OnPopupOpen(RewardedInterstitialPopupRequest request)
    {
        base.OnPopupOpen(request);
        Window!.Header.SetTitle(request.Title);
        _description.LocalizedString = request.Description;
        _watch.Initialize(request.RewardedInterstitialAdsManager);
        _rewards.Show(request.Currencies, _distributorView);
        StartCountdown();
    }

    public void StartCountdown()
    {
        _countdown?.Stop();
        _secondsPassed = 0;
        _countdown = StartRoutine(CountDown());
    }

    protected override void OnPopupClose(bool instant)
    {
        _countdown?.Stop();
        base.OnPopupClose(instant);
    }

    private IEnumerator CountDown()
    {
        ShowTimeLeft();
        yield return new WaitUntil(() => Request!.RewardedInterstitialAdsManager.IsReady);
        while (CurrentSecondsLeft > 0)
        {
            _secondsPassed++;
            ShowTimeLeft();
            yield return new WaitRealSeconds(1);
        }
        WatchAd();
    }

    private void ShowTimeLeft() => _timeLeft.LocalizedString =
        Localization.Format(Localization.Key("video_will_start_in"), Localization.ShortTimeSpan(TimeSpan.FromSeconds(CurrentSecondsLeft)));

    /// <summary>Starts the video. Returns whether that worked.</summary>
    public bool WatchAd()
    {
        if (Request is not { } request || !Interactable)
            return true;
        _countdown?.Stop();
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
