using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>A place in the game that may show a film now and then: not at once, not too often, and none while another one runs.</summary>
public abstract class BaseAdsManager : IStorable
{
    private const string UnlockStartTimeKey = "UnlockStartTime";
    private const string WatchedVideoTimestampsKey = "WatchedVideoTimestamps";
    private const double SecondsBetweenChecks = 30;

    private readonly AdPlacement? _placement;
    private readonly DateTime _unlockStartTime;
    private readonly List<DateTime> _watched = [];
    private Routine? _check;

    /// <param name="placement">Without one nothing is ever shown.</param>
    protected BaseAdsManager(AdPlacement? placement)
    {
        if (placement == null)
            return;
        _placement = placement;
        _unlockStartTime = placement.Storage.GetPastDateTime(UnlockStartTimeKey, AntiCheatDateTime.UtcNow);
        _watched = placement.Storage.GetDateTimes(WatchedVideoTimestampsKey)
            .ConvertAll(static watched => AntiCheatDateTime.LimitEnd(watched, longestSeconds: 0));
        placement.Pool.AvailabilityChangedEvent += () => AvailabilityChangedEvent?.Invoke();
        if (RemainingSecondsUntilNextVideo > 0)
            CheckIn(Math.Max(RemainingSecondsUntilNextVideo, SecondsBetweenChecks));
    }

    /// <summary>It may have become ready, or no longer be.</summary>
    public event Action? AvailabilityChangedEvent;

    public virtual bool IsReady => _placement?.Pool.IsReady == true && RemainingSecondsUntilNextVideo <= 0;

    /// <summary>Whether what a film would bring is offered now: the data decide about the time without one.</summary>
    public bool HasOffer => IsReady || _placement?.Pool.ShowsOffersWithoutFilm == true;

    internal double RemainingSecondsUntilNextVideo
    {
        get
        {
            var properties = _placement!.Properties;
            var now = AntiCheatDateTime.UtcNow;
            var unlock = properties.UnlockSeconds - (now - _unlockStartTime).TotalSeconds;
            var timeout = _watched.Count == 0 ? 0 : properties.TimeoutSeconds - (now - _watched[^1]).TotalSeconds;
            var timespan = properties.MaxVideosPerTimespan == 0 ? double.MaxValue
                : _watched.Count < properties.MaxVideosPerTimespan ? 0
                : TimeSpan.FromHours(properties.TimespanDurationHours).TotalSeconds - (now - _watched[0]).TotalSeconds;
            return Math.Max(0, Math.Max(unlock, Math.Max(timeout, timespan)));
        }
    }

    /// <summary>The answer to whoever wants a film while there is none.</summary>
    public static GenericPopupRequest CreateNoFilmPopup() => new GenericPopupRequest("ad_not_available")
        .SetTexts(Localization.Key("please_wait"), Localization.Key("no_video_ad_available"))
        .SetLeftOkButton();

    /// <summary>Whether a film is on screen now.</summary>
    /// <param name="callback">Told whether it was watched to its end; at once when none could be shown.</param>
    public virtual bool ShowAd(Action<bool>? callback, VideoSource source)
    {
        if (!IsReady)
        {
            Log.Error($"[{GetType().Name}] Failed to show ad for {nameof(VideoSource)} '{source}'");
            callback?.Invoke(false);
            return false;
        }
        TrackAdOpen(_placement!.GameStats, source);
        _placement.Pool.ShowAd(source, isWatched =>
        {
            RemoveOldTimestamps();
            _watched.Add(AntiCheatDateTime.UtcNow);
            TrackAdWatch(_placement.GameStats, source, isWatched);
            if (RemainingSecondsUntilNextVideo > 0)
                CheckIn(RemainingSecondsUntilNextVideo);
            callback?.Invoke(isWatched);
        });
        return true;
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
        var oldest = AntiCheatDateTime.UtcNow.AddHours(-_placement!.Properties.TimespanDurationHours);
        _watched.RemoveAll(time => time <= oldest);
    }

    private void CheckIn(double seconds)
    {
        _check?.Stop();
        _check = _placement!.RoutineRunner.BeginRoutine(Check(seconds));
    }

    private IEnumerator Check(double seconds)
    {
        yield return new WaitRealSeconds(Math.Min(seconds, TimeSpan.FromDays(1).TotalSeconds));
        RemoveOldTimestamps();
        if (RemainingSecondsUntilNextVideo > 0)
            CheckIn(Math.Max(RemainingSecondsUntilNextVideo, SecondsBetweenChecks));
        else
            AvailabilityChangedEvent?.Invoke();
    }
}
