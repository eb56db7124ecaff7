using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Ads;

public sealed class FilmTests
{
    [Fact]
    public void Each_film_is_another_one_and_only_its_end_brings_the_reward()
    {
        using var stage = new PopupStage();
        var videos = stage.Game.Ads.VideoAds3Manager;
        var (texts, answers) = (new HashSet<string>(), new List<bool>());
        for (var film = 0; film < Postcards.All.Count; film++)
        {
            Assert.True(videos.ShowAd(answers.Add, VideoSource.DoubleDailyReward));
            Assert.False(videos.IsReady);
            var popup = (FilmPopup)stage.View.TopPopup!;
            var text = popup.Text.Text;
            Assert.True(texts.Add(text));
            stage.Look.Show($"film-{film}-start");
            for (var second = 0; second < 4; second++)
                stage.Look.Frames(1, seconds: 0.9);
            Assert.Equal(60, stage.Look.Application.TargetFrameRate);
            stage.Look.Picture($"film-{film}");
            if (film == 0)
                popup.OnCloseClicked();
            for (var second = 0; second < 10 && answers.Count == film; second++)
                stage.Look.Frames(1, seconds: 1);
            stage.Look.Frames(10, seconds: 0.1);
        }
        Assert.Equal([false, true, true, true, true, true], answers);
        Assert.Equal(5, stage.Game.GameStats.NumberOfVideosWatched);
    }

    [Fact]
    public void Films_in_a_row_never_eat_up_a_long_wait()
    {
        using var stage = new PopupStage();
        var (videos, films, watched) = (stage.Game.Ads.VideoAds2Manager, new Films(), 0);
        stage.Game.Ads.AdProviderPool.VideoPlayer = films;
        for (var hour = 0; hour < 23; hour++)
        {
            if (videos.IsReady && videos.ShowAd(null, VideoSource.HalfTime_BuildingUpgrade))
            {
                films.End(isWatched: true);
                watched++;
            }
            Assert.False(videos.IsReady);
            stage.Look.Frames(1, seconds: 3600);
        }
        Assert.InRange(watched, 2, 12);
    }

    [Fact]
    public void Whoever_wants_a_film_hears_why_none_comes()
    {
        using var stage = new PopupStage();
        var (videos, tries, starts) = (new TestVideos(), 0, true);
        var button = new WatchVideoButton(stage.Game.PopupManager, "watch", () => ++tries > 0 && starts);
        button.Initialize(videos);
        stage.Look.Put(button, 300, 300, 300, 76);
        Assert.Equal(("ad_not_available", 0), (Press(), tries));

        videos.IsAvailable = true;
        button.UpdateLook();
        Assert.Equal((null, 1), (Press(), tries));
        starts = false;
        Assert.Equal(("ad_failed_to_show", 2), (Press(), tries));

        string? Press()
        {
            stage.Look.Frames(2);
            button.Button.Click();
            stage.Look.Show($"film-button-{tries}");
            var message = (stage.Game.PopupManager.TopPopupRequest as GenericPopupRequest)?.AnalyticsScreenName;
            stage.Game.PopupManager.CloseAllPopups();
            stage.Look.Frames(60);
            return message;
        }
    }

    [Fact]
    public void Nobody_is_interrupted_by_a_film()
    {
        using var stage = new PopupStage();
        Assert.False(stage.Game.Ads.InterstitialAdsManager.IsReady);
        Assert.False(stage.Game.Ads.AppOpenAdsManager.IsReady);
    }
}
