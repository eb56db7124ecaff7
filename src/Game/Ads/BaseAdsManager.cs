using System.Collections;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Base of all ad placements. A placement offers videos at certain intervals, and none while another one is running.</summary>
public abstract class BaseAdsManager : IStorable
{
    private const string UnlockStartTimeKey = "UnlockStartTime";
    private const string WatchedVideoTimestampsKey = "WatchedVideoTimestamps";
    private const double SecondsBetweenChecks = 30;

    private readonly AdPlacement? _placement;
    private readonly AdProviderCollection? _ads;
    private readonly DateTime _unlockStartTime;
    private readonly List<DateTime> _watched = [];
    private Routine? _check;

    /// <param name="placement">If it is null, no video is ever shown.</param>
    protected BaseAdsManager(AdPlacement? placement, AdType type)
    {
        if (placement == null)
            return;
        (_placement, _ads) = (placement, new AdProviderCollection(placement.Pool, type));
        _unlockStartTime = placement.Storage.GetPastDateTime(UnlockStartTimeKey, AntiCheatDateTime.UtcNow);
        _watched = placement.Storage.GetDateTimes(WatchedVideoTimestampsKey)
            .ConvertAll(static watched => AntiCheatDateTime.LimitEnd(watched, longestSeconds: 0));
        _ads.AvailabilityChangedEvent += () => AvailabilityChangedEvent?.Invoke();
        ScheduleCheck(Math.Max(RemainingSecondsUntilNextVideo, SecondsBetweenChecks));
    }

    /// <summary>Raised when <see cref="IsReady"/> may have changed.</summary>
    public event Action? AvailabilityChangedEvent;

    public virtual bool IsReady => _ads?.IsReady == true && RemainingSecondsUntilNextVideo <= 0;

    /// <summary>
    /// Whether to show the player the reward for a video. The game data decides whether that also happens while no video is available.
    /// </summary>
    public bool HasOffer => IsReady || _placement?.Pool.ShowsOffersWithoutVideo == true;

    /// <summary>When the videos of a new game become available.</summary>
    internal DateTime UnlockTime => _unlockStartTime.AddSeconds(_placement!.Properties.UnlockSeconds);

    internal double RemainingUnlockSeconds => (UnlockTime - AntiCheatDateTime.UtcNow).TotalSeconds;

    internal double RemainingVideoTimeoutSeconds =>
        _watched.Count == 0 ? 0 : _placement!.Properties.TimeoutSeconds - (AntiCheatDateTime.UtcNow - _watched[^1]).TotalSeconds;

    /// <summary>The period in which the number of videos is limited.</summary>
    internal int WatchedVideoTimespanSeconds => _placement!.Properties.TimespanDurationHours * 3600;

    internal double RemainingVideoTimespanTimeoutSeconds => _placement!.Properties.MaxVideosPerTimespan switch
    {
        0 => double.MaxValue,
        var max when _watched.Count == 0 || _watched.Count < max => 0,
        _ => WatchedVideoTimespanSeconds - (AntiCheatDateTime.UtcNow - _watched[0]).TotalSeconds,
    };

    internal double RemainingSecondsUntilNextVideo =>
        Math.Max(0, Math.Max(RemainingUnlockSeconds, Math.Max(RemainingVideoTimeoutSeconds, RemainingVideoTimespanTimeoutSeconds)));

    /// <summary>The popup that says that no video is available.</summary>
    public static GenericPopupRequest CreateNoVideoPopup() => new GenericPopupRequest("ad_not_available")
        .SetTexts(Localization.Key("please_wait"), Localization.Key("no_video_ad_available"))
        .SetLeftOkButton();

    /// <summary>Starts a video. Returns whether that worked.</summary>
    /// <param name="callback">Called with whether the video was watched to its end. If it can't be started, called at once.</param>
    public virtual bool ShowAd(Action<bool>? callback, VideoSource source)
    {
        if (!IsReady)
        {
            Log.Error($"[{GetType().Name}] Failed to show ad for {nameof(VideoSource)} '{source}'");
            callback?.Invoke(false);
            return false;
        }
        if (!_ads!.ShowAd(OnEnded, source))
            return false;
        TrackAdOpen(_placement!.GameStats, source);
        return true;

        void OnEnded(bool isWatched)
        {
            RemoveOldTimestamps();
            _watched.Add(AntiCheatDateTime.UtcNow);
            TrackAdWatch(_placement!.GameStats, source, isWatched);
            ScheduleCheck(RemainingSecondsUntilNextVideo);
            callback?.Invoke(isWatched);
        }
    }

    public StorageDictionary Serialize()
    {
        var storage = _placement!.Storage;
        storage.SetDateTime(UnlockStartTimeKey, _unlockStartTime);
        storage.SetDateTimes(WatchedVideoTimestampsKey, _watched);
        return storage;
    }

    protected abstract void TrackAdOpen(GameStats stats, VideoSource source);

    protected abstract void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted);

    private void RemoveOldTimestamps()
    {
        var oldest = AntiCheatDateTime.UtcNow.AddSeconds(-WatchedVideoTimespanSeconds);
        _watched.RemoveAll(time => time <= oldest);
    }

    private void ScheduleCheck(double seconds)
    {
        _check?.Stop();
        _check = _placement!.RoutineRunner.BeginRoutine(Check(seconds));
    }

    private IEnumerator Check(double seconds)
    {
        yield return new WaitRealSeconds(Math.Min(seconds, TimeSpan.FromDays(1).TotalSeconds));
        RemoveOldTimestamps();
        if (IsReady)
            AvailabilityChangedEvent?.Invoke();
        else
            ScheduleCheck(Math.Max(RemainingSecondsUntilNextVideo, SecondsBetweenChecks));
    }
}
