using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class PerformanceMonitorTests
{
    [Fact]
    public void Features_that_were_disabled_on_a_slow_machine_return_after_a_cooldown()
    {
        var properties = new PerformanceMonitorProperties(TestEconomy.ParseGroup(
            """
            performanceMonitor.minimumAcceptableFrameRate = 20
            performanceMonitor.rollingAverageFrameRateSeconds = 5
            performanceMonitor.featureDisabledCooldownSeconds = 60
            """));
        var monitor = new PerformanceMonitor();
        var weather = new PerformanceListener(new StorageDictionary());
        var edges = new PerformanceListener(new StorageDictionary());
        monitor.RegisterPerformanceListener(weather);
        monitor.RegisterPerformanceListener(edges);
        var time = 0;

        Play(5, frames: 10);
        Assert.Equal((true, true), (weather.IsFeatureActive, edges.IsFeatureActive));
        Play(1, frames: 10);
        Assert.Equal((false, true), (weather.IsFeatureActive, edges.IsFeatureActive));
        Play(10, frames: 10);
        Assert.Equal((false, false), (weather.IsFeatureActive, edges.IsFeatureActive));

        Play(40, frames: 60);
        Assert.Equal((false, false), (weather.IsFeatureActive, edges.IsFeatureActive));
        Play(15, frames: 60);
        Assert.Equal((true, false), (weather.IsFeatureActive, edges.IsFeatureActive));
        Assert.False(new PerformanceListener(edges.Serialize()).IsFeatureActive);

        monitor.ClearSamples(properties);
        Play(8, frames: 10);
        Play(5, frames: 60);
        Assert.True(weather.IsFeatureActive);

        void Play(int seconds, int frames)
        {
            for (; seconds > 0; seconds--)
                monitor.CreateFrameRateSample(frames, 1, properties, ++time);
        }
    }

    [Fact]
    public void Slow_machine_loses_the_weather_first_and_then_the_fine_blur_behind_popups()
    {
        using var stage = new PopupStage();
        var (monitor, properties) = (stage.Game.PerformanceMonitor, stage.Game.Properties.PerformanceMonitorProperties);
        stage.Popups.RequestSinglePopup(new SettingsPopupRequest());
        stage.Window.Show("backdrop-fine");
        var backdrop = stage.View.ModalBackground.Object.GetInChildren<Backdrop>().Single();
        PlaySlowly();
        Assert.Equal((false, false), (stage.Game.IslandsManager.WeatherSystemPerformanceListener.IsFeatureActive, backdrop.IsCoarse));
        PlaySlowly();
        Assert.True(backdrop.IsCoarse);
        stage.Window.Show("backdrop-coarse");

        void PlaySlowly()
        {
            for (var second = 0; second <= 2 * properties.RollingAverageFrameRateSeconds; second++)
                monitor.CreateFrameRateSample(1, 1, properties, gameTime: 0);
        }
    }
}
