using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>A reward of the advent calendar. It isn't tied to a door before the player opens one.</summary>
public sealed class AdventCalendarReward : IStorable
{
    private const string RewardKey = "Reward";
    private const string HasBeenClaimedKey = "hasBeenClaimed";
    private const string PopupItemIndexKey = "popupItemIndex";

    private readonly StorageDictionary _storage;

    public AdventCalendarReward(Reward reward) => (_storage, Reward) = (new StorageDictionary(), reward);

    public AdventCalendarReward(StorageDictionary storage, BuildingPropertiesList buildings)
    {
        _storage = storage;
        Reward = new Reward(storage.GetStorageDict(RewardKey), buildings);
        HasBeenClaimed = storage.Get(HasBeenClaimedKey, false);
        PopupItemIndex = storage.Get(PopupItemIndexKey, -1);
    }

    public Reward Reward { get; }

    public bool HasBeenClaimed { get; private set; }

    /// <summary>Index of the door that the reward was behind; -1 until it is claimed.</summary>
    public int PopupItemIndex { get; private set; } = -1;

    public void SetRewardClaimed(int popupItemIndex) => (HasBeenClaimed, PopupItemIndex) = (true, popupItemIndex);

    public StorageDictionary Serialize()
    {
        _storage.Set(RewardKey, Reward);
        _storage.Set(HasBeenClaimedKey, HasBeenClaimed);
        _storage.Set(PopupItemIndexKey, PopupItemIndex);
        return _storage;
    }
}

/// <summary>A set of rewards that are given out in random order. The next bag follows when all are claimed.</summary>
public sealed class AdventCalendarRewardBag : IStorable
{
    private const string RewardsKey = "rewards";

    private readonly StorageDictionary _storage;
    private readonly List<AdventCalendarReward> _rewards;

    public AdventCalendarRewardBag(AdventCalendarRewardBagProperties properties)
    {
        _storage = new StorageDictionary();
        _rewards =
        [
            .. properties.Rewards.Select(currency => new AdventCalendarReward(new Reward(currency))),
            .. properties.Buildings.Select(building => new AdventCalendarReward(new Reward(building))),
            .. properties.Roads.Select(road => new AdventCalendarReward(new Reward(road))),
        ];
    }

    public AdventCalendarRewardBag(StorageDictionary storage, BuildingPropertiesList buildings) =>
        (_storage, _rewards) = (storage, storage.GetModels(RewardsKey, node => new AdventCalendarReward(node, buildings)));

    public bool HaveAllRewardsBeenClaimed => _rewards.TrueForAll(reward => reward.HasBeenClaimed);

    public IEnumerable<AdventCalendarReward> ClaimedRewards => _rewards.Where(reward => reward.HasBeenClaimed);

    public AdventCalendarReward? GetRandomReward() => _rewards.FindAll(reward => !reward.HasBeenClaimed).PickRandom();

    public StorageDictionary Serialize()
    {
        _storage.Set(RewardsKey, _rewards);
        return _storage;
    }
}
