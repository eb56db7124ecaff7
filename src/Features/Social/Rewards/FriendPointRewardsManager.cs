using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>Rewards for friend points, in an endless series of tracks. The points themselves are never spent.</summary>
public sealed class FriendPointRewardsManager : IGameFeature<FriendPointRewardsManager>
{
    private const string CurrentTrackKey = "CurrentTrack", CurrentTrackIndexKey = "CurrentTrackIndex", StartValueKey = "RewardTrackStartValue";
    private const string LastShownProgressKey = "LastShownProgress", TracksCompletedKey = "Reward";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private readonly FriendPointRewardsProperties _properties;
    private int _currentTrackIndex;

    private FriendPointRewardsManager(StorageDictionary storage, Game game)
    {
        _storage = storage;
        _game = game;
        _properties = game.Properties.FriendPointRewardsProperties;
        RewardTrackStartValue = storage.Get(StartValueKey, 0L);
        LastShownProgress = storage.Get(LastShownProgressKey, 0L);
        FriendRewardTracksCompleted = storage.Get(TracksCompletedKey, 0);

        // The save may come from game data with more tracks.
        _currentTrackIndex = Math.Clamp(storage.Get(CurrentTrackIndexKey, 0), 0, _properties.AllRewardTrackProperties.Count - 1);
        CurrentTrack = CreateTrack(storage.GetStorageDict(CurrentTrackKey));
    }

    /// <summary>Raised when the number of rewards that can be collected has changed, with whether there are any.</summary>
    public event Action<bool>? CanCollectMilestoneChangedEvent;

    public event Action<FriendPointRewardsMilestone>? MilestoneCollectedEvent;

    /// <summary>Raised with the completed track and the next one.</summary>
    public event Action<FriendPointRewardTrack, FriendPointRewardTrack>? RewardTrackCompletedEvent;

    public static string StorageKey => "FriendPointRewardsManager";

    public FriendPointRewardTrack CurrentTrack { get; private set; }

    public int FriendRewardTracksCompleted { get; private set; }

    /// <summary>The total of friend points at which the current track begins.</summary>
    public long RewardTrackStartValue { get; private set; }

    /// <summary>The total of friend points that the progress bars have shown to the player so far.</summary>
    public long LastShownProgress { get; private set; }

    public bool CanCollectMilestone => CurrentTrack.CanCollectMilestone;

    public int MilestonesCollectableCount => CurrentTrack.MilestonesCollectableCount;

    /// <inheritdoc cref="FriendPointRewardTrack.GetCurrentMilestoneProgress"/>
    public float GetCurrentMilestoneProgress(long friendPoints) => CurrentTrack.GetCurrentMilestoneProgress(friendPoints);

    public static FriendPointRewardsManager Create(StorageDictionary node, Game game) => new(node, game);

    public void OnProgressShown(long friendPoints) => LastShownProgress = friendPoints;

    public StorageDictionary Serialize()
    {
        _storage.Set(CurrentTrackKey, CurrentTrack);
        _storage.Set(CurrentTrackIndexKey, _currentTrackIndex);
        _storage.Set(StartValueKey, RewardTrackStartValue);
        _storage.Set(LastShownProgressKey, LastShownProgress);
        _storage.Set(TracksCompletedKey, FriendRewardTracksCompleted);
        return _storage;
    }

    public void Release() => CurrentTrack.Release();

    private FriendPointRewardTrack CreateTrack(StorageDictionary storage)
    {
        var track = new FriendPointRewardTrack(
            storage, _properties.AllRewardTrackProperties[_currentTrackIndex], _game, RewardTrackStartValue);
        track.MilestoneCollectedEvent += OnMilestoneCollected;
        track.CanCollectMilestoneChangedEvent += _ => CanCollectMilestoneChangedEvent?.Invoke(CanCollectMilestone);
        return track;
    }

    private void OnMilestoneCollected(FriendPointRewardsMilestone milestone)
    {
        MilestoneCollectedEvent?.Invoke(milestone);
        var (old, tracks) = (CurrentTrack, _properties.AllRewardTrackProperties.Count);
        if (milestone != old.LastMilestone)
            return;

        // Collects the remaining rewards, which would be lost with the track.
        foreach (var remaining in old.Milestones)
            remaining.TryCollect();
        old.Release();
        FriendRewardTracksCompleted++;
        RewardTrackStartValue = milestone.Milestone;
        _currentTrackIndex = _currentTrackIndex < tracks - 1 ? _currentTrackIndex + 1 : Math.Clamp(tracks - _properties.RepeatableTrackCount, 0, tracks - 1);
        CurrentTrack = CreateTrack(new StorageDictionary());
        RewardTrackCompletedEvent?.Invoke(old, CurrentTrack);
        _game.SocialStats.OnRewardTrackCompleted();
    }
}
