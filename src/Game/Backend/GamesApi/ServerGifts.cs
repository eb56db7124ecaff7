using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Backend;

/// <summary>
/// Gives the player the gifts that the server has for all players. A new player only gets gifts that are added later. The save contains the ids of all
/// gifts, so that none is given again on another device.
/// </summary>
public sealed class ServerGifts : IGameFeature<ServerGifts>
{
    private const string GiftPrefix = "gift.";
    private const string OwnerIdKey = "OwnerId";
    private const string UndeliveredKey = "Undelivered";
    private const string ConsumedGiftsKey = "ConsumedGifts";

    private readonly StorageDictionary _storage;
    private readonly Game _game;
    private long _ownerId;
    private readonly HashSet<string> _consumedGiftIds;
    private Reward _undeliveredReward;

    private ServerGifts(StorageDictionary storage, Game game)
    {
        (_storage, _game) = (storage, game);
        _ownerId = storage.Get(OwnerIdKey, -1L);
        _consumedGiftIds = storage.GetHashSet<string>(ConsumedGiftsKey);
        _undeliveredReward = storage.GetReward(UndeliveredKey, game.Properties.BuildingPropertiesList);
    }

    public static string StorageKey => "ServerGifts";

    public static ServerGifts Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        _game.GameServer.WebService.PullRequestCompletedEvent += OnPulled;
        OnPulled(_game.GameServer.WebService.Properties);
    }

    /// <summary>Keeps a gift until <see cref="ReceiveUndeliveredGifts"/>, or the next start.</summary>
    public void AddGift(Reward gift) => _undeliveredReward += gift;

    /// <inheritdoc cref="AddGift(Reward)"/>
    public void AddGift(Currencies gift) => AddGift(new Reward(gift));

    public void ReceiveUndeliveredGifts()
    {
        _game.Get<UncollectedRewards>().Give(_undeliveredReward, CurrenciesEarnedReason.ServerGift, BuildingObtainSource.Gift);
        _undeliveredReward = new Reward();
    }

    public void Release() => _game.GameServer.WebService.PullRequestCompletedEvent -= OnPulled;

    public StorageDictionary Serialize()
    {
        _storage.Set(OwnerIdKey, _ownerId);
        _storage.Set(UndeliveredKey, _undeliveredReward);
        _storage.Set(ConsumedGiftsKey, _consumedGiftIds);
        return _storage;
    }

    private void OnPulled(IReadOnlyDictionary<string, string> lines)
    {
        if (_game.GameServer.WebService.UserId is >= 0 and var userId)
            AddNewGifts(lines, userId);
        ReceiveUndeliveredGifts();
    }

    private void AddNewGifts(IReadOnlyDictionary<string, string> lines, long userId)
    {
        var isNew = _ownerId < 0;
        if (isNew)
            _ownerId = userId;
        var buildings = _game.Properties.BuildingPropertiesList;
        foreach (var (id, text) in lines.Where(line => line.Key.StartsWith(GiftPrefix, StringComparison.Ordinal)))
            Open(id, () => RewardParser.ParseFromServer(text, buildings));
        foreach (var message in ServerMessage.ReadAll(lines))
            Open(message.Id, () => message.Open(buildings));

        // The ids of earlier responses are kept too, because another device may still have one of these.
        void Open(string id, Func<Reward> read)
        {
            if (!isNew && !_consumedGiftIds.Contains(id))
                _undeliveredReward += read();
            _consumedGiftIds.Add(id);
        }
    }
}
