using System.Collections;
using Harborside.Game.Ads;
using Harborside.Game.Core;

namespace Harborside.Game.Tests.Ads;

public sealed class AdProviderPoolTests
{
    [Fact]
    public void Ads_are_requested_until_one_is_available_and_only_one_runs_at_a_time()
    {
        using var time = new TestTime();
        using var log = new LogCapture();
        var game = new Model().StartGame();
        var service = new SlowService();
        var results = new List<bool>();
        var pool = new AdProviderPool(game.GameRoutineRunner, game.CriticalProcesses, game.Properties.FeatureFlagProperties, service);
        var videos = new AdProviderCollection(pool, AdType.Video);
        Assert.Equal([0, 120, 250, 390], service.Await(time, loads: 4));
        Assert.False(new AdProviderCollection(pool, AdType.AppOpen).IsReady);
        log.Take();
        Assert.False(videos.ShowAd(results.Add, VideoSource.LevelUp));
        Assert.Equal(
            ["[AdProviderCollection] Failed to show ad for VideoSource 'LevelUp': AdProviderCollection is not ready"], log.Take());

        // Without consent, nothing is loaded.
        pool.UpdateConsent(hasConsent: false);
        service.HasAds = true;
        time.Pass(1000);
        Assert.False(videos.IsReady);
        pool.UpdateConsent(hasConsent: true);
        Assert.True(videos.ShowAd(results.Add, VideoSource.LevelUp));
        Assert.False(videos.IsReady);
        Assert.False(pool.ShowAd(service, results.Add, VideoSource.LevelUp));
        Assert.EndsWith("'LevelUp' and IAdProvider 'SlowService': Another ad is running", Assert.Single(log.Take()), StringComparison.Ordinal);
        service.End!(true);
        Assert.Equal([false, true], results);
        Assert.True(videos.IsReady);
    }

    /// <summary>Has videos only, and none at first.</summary>
    private sealed class SlowService : IAdProviderGroup, IAdProvider
    {
        private readonly List<double> _loads = [];

        public event Action<IAdProvider>? AvailabilityChangedEvent;

        public bool HasAds { get; set; }

        public Action<bool>? End { get; private set; }

        public AdProviderType AdProviderType => AdProviderType.EditorProvider;

        public AdState AdState { get; private set; }

        public bool IsReady => AdState is AdState.Available;

        public bool HasCachedSuccessfully => IsReady;

        /// <summary>Returns when ads were loaded, in seconds since the first time.</summary>
        public IEnumerable<double> Await(TestTime time, int loads)
        {
            while (_loads.Count < loads)
                time.Pass(1);
            return _loads.Select(load => Math.Floor((load - _loads[0]) / 10) * 10);
        }

        public IEnumerator StartCaching()
        {
            _loads.Add(Application.Current.Clock.RealTime);
            AdState = HasAds ? AdState.Available : AdState.None;
            AvailabilityChangedEvent?.Invoke(this);
            yield break;
        }

        public bool ShowAd(VideoSource source, Action<bool> callback)
        {
            (AdState, End) = (AdState.Showing, callback);
            return true;
        }

        public IAdProvider? TryGetAdProvider(AdType type) => type is AdType.Video ? this : null;

        public IEnumerator Initialize()
        {
            yield break;
        }

        public void UpdateConsent(bool hasConsent)
        {
        }

        public void ClearCache()
        {
        }

        public void Release()
        {
        }
    }
}
