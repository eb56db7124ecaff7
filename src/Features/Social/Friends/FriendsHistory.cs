using Harborside.Game.Persistence;

namespace Harborside.Game.Social;

/// <summary>
/// Remembers for which friends the player has received the reward for a new friend, because each friend counts only once.
/// </summary>
public sealed class FriendsHistory(StorageDictionary storage) : IStorable
{
    private const string FriendRewardHistoryKey = "FriendRewardHistory";

    private readonly HashSet<string> _rewarded = storage.GetHashSet<string>(FriendRewardHistoryKey);

    public bool DidReceiveFriendReward(string userId) => _rewarded.Contains(userId);

    public void SetReceivedFriendReward(string userId) => _rewarded.Add(userId);

    public StorageDictionary Serialize()
    {
        storage.Set(FriendRewardHistoryKey, _rewarded.ToList());
        return storage;
    }
}
