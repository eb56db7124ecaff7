using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>Makes the balloons of an island, and knows when each type came last.</summary>
public sealed class WalkerBalloonFactory : IStorable
{
    private readonly StorageDictionary _storage;
    private readonly WalkerBalloonDependencies _dependencies;
    private readonly Dictionary<WalkerBalloonType, WalkerBalloonData> _data = [];

    public WalkerBalloonFactory(StorageDictionary storage, WalkerBalloonDependencies dependencies, WalkerBalloonSpawnerProperties properties)
    {
        _storage = storage;
        _dependencies = dependencies;
        var groups = properties.AllWalkerBalloonGroupProperties.ToDictionary(
            group => group.GroupType, group => new WalkerBalloonGroupData(group));
        foreach (var balloon in properties.AllWalkerBalloonProperties)
        {
            if (groups.TryGetValue(balloon.GroupType, out var group))
                _data[balloon.BalloonType] = new WalkerBalloonData(storage.GetStorageDict($"{balloon.BalloonType}"), balloon, group, dependencies.GameState);
            else
                Log.Error($"Could not find walker balloon group type `{balloon.GroupType}` for balloon `{balloon.BalloonType}`");
        }
    }

    /// <summary>A balloon for a walker of this type. Nobody has it yet, so it may be dropped.</summary>
    public WalkerBalloon? CreateBalloon(WalkerBalloonProperties properties, WalkerType walkerType)
    {
        if (!_data.TryGetValue(properties.BalloonType, out var data))
        {
            Log.Error($"Could not find `{nameof(WalkerBalloonData)}` for `{properties.BalloonType}`");
            return null;
        }
        return properties.BalloonType switch
        {
            WalkerBalloonType.Cash => new CashWalkerBalloon(data, walkerType, _dependencies),
            WalkerBalloonType.XP => new XPWalkerBalloon(data, (XPWalkerBalloonProperties)properties, walkerType, _dependencies),
            WalkerBalloonType.SilverKey => new SilverKeyWalkerBalloon(data, (AmountWalkerBalloonProperties)properties, walkerType, _dependencies),
            WalkerBalloonType.Present => new PresentWalkerBalloon(data, (AmountWalkerBalloonProperties)properties, walkerType, _dependencies),
            _ => null,
        };
    }

    public StorageDictionary Serialize()
    {
        foreach (var (type, data) in _data)
            _storage.Set($"{type}", data);
        return _storage;
    }
}
