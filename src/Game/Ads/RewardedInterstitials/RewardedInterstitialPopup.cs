using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Shows what a film would add, and counts down until it starts. Going back leaves it.</summary>
public sealed class RewardedInterstitialPopup : ToggleableInteractionPopup<RewardedInterstitialPopupRequest>, IPopupTemplate
{
    private Balance _balance = null!;
    private Routine? _countdown;
    private bool _isWatched;

    public required WindowView View { get; init; }

    public required QVBText Description { get; init; }

    public required QVBText Countdown { get; init; }

    public required RewardRow Rewards { get; init; }

    public override string AnalyticsScreenName => "rewarded_interstitial_popup";

    public static Popup Create()
    {
        var (description, countdown, rewards) = (Build.Body().Middle().Wrapped(), Build.Strong().Middle(), RewardRow.Create());
        var watch = Build.Button("watch", icon: "video").AtLeast(300);
        var leave = Build.Button("no_thanks", Tone.Gray).AtLeast(240);
        var window = Build.Window(
            "watch_video", Tone.Purple, Build.Column(Build.Near, description, rewards, countdown), Build.Row(Build.Near, watch, leave),
            width: Build.Narrow, canClose: false);
        var popup = new RewardedInterstitialPopup
        {
            CanvasGroup = window.Object.Add(new CanvasGroup()),
            View = window,
            Description = description,
            Countdown = countdown,
            Rewards = rewards,
        };
        watch.Clicked += popup.Watch;
        leave.Clicked += popup.OnCloseClicked;
        return popup.In(window);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        _balance = stage.Game.Balance;
    }

    protected override void OnPopupOpen(RewardedInterstitialPopupRequest request)
    {
        base.OnPopupOpen(request);
        _isWatched = false;
        View.Header.SetTitle(request.Title);
        Description.LocalizedString = request.Description;
        Rewards.Show(new Reward(request.Currencies), _balance);
        _countdown = StartRoutine(CountDown(request.RewardedInterstitialAdsManager));
    }

    protected override void OnPopupClose(bool instant)
    {
        _countdown?.Stop();
        Request?.Callback(_isWatched);
        base.OnPopupClose(instant);
    }

    private IEnumerator CountDown(RewardedInterstitialAdsManager ads)
    {
        for (var left = ads.CountdownSeconds; left > 0; left--)
        {
            Countdown.LocalizedString =
                Localization.Format(Localization.Key("video_will_start_in"), Localization.ShortTimeSpan(TimeSpan.FromSeconds(left)));
            yield return new WaitRealSeconds(1);
            yield return new WaitUntil(() => ads.IsReady);
        }
        Watch();
    }

    private void Watch()
    {
        if (Request is not { } request || !Interactable)
            return;
        _countdown?.Stop();
        Interactable = false;
        request.RewardedInterstitialAdsManager.ShowAd(OnEnded, request.VideoSource);
    }

    // Whoever left the film can still decide.
    private void OnEnded(bool isWatched)
    {
        (_isWatched, Interactable) = (isWatched, true);
        Countdown.LocalizedString = Localization.EmptyLocalizedString;
        if (isWatched)
            ClosePopup();
    }
}
