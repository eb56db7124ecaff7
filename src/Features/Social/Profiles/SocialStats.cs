using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Social;

/// <summary>Statistics about the player and their friends: friend points earned, emergencies played, and completed reward tracks.</summary>
public sealed class SocialStats(StorageDictionary storage) : IGameFeature<SocialStats>, IProfileDataProvider
{
    public const string RewardTracksCompletedKey = "RewardTracksCompleted";

    private const string FriendPointsEarnedKey = "FriendPointsEarned", FriendEventsPlayedKey = "FriendEventsPlayed";

    private readonly Dictionary<string, long> _friendPointsEarned = storage.GetDictionary<long>(FriendPointsEarnedKey);
    private readonly Dictionary<string, int> _friendEventsPlayed = storage.GetDictionary<int>(FriendEventsPlayedKey);

    public event Action? ProfileDataChangedEvent;

    public event Action? FriendEventsPlayedChangedEvent;

    public static string StorageKey => "SocialStats";

    public int RewardTracksCompleted { get; private set; } = storage.Get(RewardTracksCompletedKey, 0);

    public static SocialStats Create(StorageDictionary node, Game game) => new(node);

    public long GetFriendPointsEarned(string friendId) => _friendPointsEarned.GetValueOrDefault(friendId);

    public int GetFriendEventsPlayed(string friendId) => _friendEventsPlayed.GetValueOrDefault(friendId);

    public void OnFriendPointsEarnedFromOtherPlayer(long friendPoints, string friendId) =>
        _friendPointsEarned[friendId] = GetFriendPointsEarned(friendId) + friendPoints;

    public void OnFriendEventPlayed(string friendId)
    {
        _friendEventsPlayed[friendId] = GetFriendEventsPlayed(friendId) + 1;
        FriendEventsPlayedChangedEvent?.Invoke();
    }

    public void OnRewardTrackCompleted()
    {
        RewardTracksCompleted++;
        ProfileDataChangedEvent?.Invoke();
    }

    public void AddDataToProfileData(StringDictionaryBuilder profileData) => profileData.SetInt(RewardTracksCompletedKey, RewardTracksCompleted);

    public void AddRequestedProfileDataKeys(List<string> keys) => keys.Add(RewardTracksCompletedKey);

    public StorageDictionary Serialize()
    {
        storage.SetDictionary(FriendPointsEarnedKey, _friendPointsEarned.ToDictionary(entry => entry.Key, entry => (object?)entry.Value));
        storage.SetDictionary(FriendEventsPlayedKey, _friendEventsPlayed.ToDictionary(entry => entry.Key, entry => (object?)entry.Value));
        storage.Set(RewardTracksCompletedKey, RewardTracksCompleted);
        return storage;
    }
}
