using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>Creates the balloons of an island, and saves when each type was last shown.</summary>
public sealed class WalkerBalloonFactory : IStorable
{
    private readonly StorageDictionary _storage;
    private readonly WalkerBalloonDependencies _dependencies;
    private readonly Dictionary<WalkerBalloonType, WalkerBalloonData> _data = [];

    public WalkerBalloonFactory(
        StorageDictionary storage, WalkerBalloonDependencies dependencies, WalkerBalloonSpawnerProperties properties)
    {
        _storage = storage;
        _dependencies = dependencies;
        var groups = new Dictionary<WalkerBalloonType, WalkerBalloonGroupData>();
        foreach (var group in properties.AllWalkerBalloonGroupProperties)
            groups[group.GroupType] = new WalkerBalloonGroupData(group);
        foreach (var balloon in properties.AllWalkerBalloonProperties)
        {
            var (type, groupType) = (balloon.BalloonType, balloon.GroupType);
            if (groups.TryGetValue(groupType, out var group))
                _data[type] = new WalkerBalloonData(storage.GetStorageDict($"{type}"), balloon, group, dependencies.GameState);
            else
                Log.Error($"Could not find walker balloon group type `{groupType}` for balloon `{type}`");
        }
    }

    /// <summary>Creates a balloon for a walker of this type. The caller may discard it, because no walker carries it yet.</summary>
    public WalkerBalloon? CreateBalloon(WalkerBalloonProperties properties, WalkerType walkerType)
    {
        if (!_data.TryGetValue(properties.BalloonType, out var data))
        {
            Log.Error($"Could not find `{nameof(WalkerBalloonData)}` for `{properties.BalloonType}`");
            return null;
        }
        return (properties.BalloonType, properties) switch
        {
            (WalkerBalloonType.Upgrade, _) => new UpgradeWalkerBalloon(data, walkerType, _dependencies),
            (WalkerBalloonType.Cash, _) => new CashWalkerBalloon(data, walkerType, _dependencies),
            (WalkerBalloonType.XP, XPWalkerBalloonProperties xp) => new XPWalkerBalloon(data, xp, walkerType, _dependencies),
            (WalkerBalloonType.Advisor, _) => new AdvisorWalkerBalloon(data, walkerType, _dependencies),
            (WalkerBalloonType.SilverKey, AmountWalkerBalloonProperties keys) =>
                new SilverKeyWalkerBalloon(data, keys, walkerType, _dependencies),
            (WalkerBalloonType.Present, AmountWalkerBalloonProperties presents) =>
                new PresentWalkerBalloon(data, presents, walkerType, _dependencies),
            (WalkerBalloonType.Community or WalkerBalloonType.Residential or WalkerBalloonType.Unemployed, _) =>
                new CityNeedWalkerBalloon(data, walkerType, _dependencies),
            _ => LogUnknown(properties.BalloonType),
        };
    }

    public StorageDictionary Serialize()
    {
        foreach (var (type, data) in _data)
            _storage.Set($"{type}", data);
        return _storage;
    }

    private static WalkerBalloon? LogUnknown(WalkerBalloonType type)
    {
        Log.Error($"Unknown balloonType: {type}");
        return null;
    }
}
