using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>A building in the warehouse of the main islands or of an event island.</summary>
public interface IStoredBuilding
{
    BuildingObtainSource Source { get; }
}

/// <summary>A building in a warehouse. Its variation counts as used.</summary>
public sealed class StoredBuilding<T> : IStoredBuilding, IStorable
    where T : class, IBuildingProperties
{
    private const string NameKey = "name";
    private const string LevelKey = "level";
    private const string AccessoryIndexKey = "AccessoryIndex";
    private const string SourceKey = "source";
    private const string IsSeenKey = "IsSeen";

    private readonly AccessoryIndexRegistrar _accessoryIndexRegistrar;
    private readonly AccessoryIndexUsage _accessoryIndexUsage;
    private bool _hasViewed;

    public StoredBuilding(
        T properties, AccessoryIndexRegistrar accessoryIndexRegistrar, int accessoryIndex, int level, BuildingObtainSource source,
        bool wasViewed = false)
    {
        BuildingProperties = properties;
        _accessoryIndexRegistrar = accessoryIndexRegistrar;
        _accessoryIndexUsage = new AccessoryIndexUsage(properties, accessoryIndex);
        BuildingImageData = new ManualBuildingImageData(accessoryIndex, level);
        Level = level;
        Source = source;
        WasViewed = wasViewed;
        accessoryIndexRegistrar.RegisterAccessoryIndexUsage(_accessoryIndexUsage);
    }

    public T BuildingProperties { get; }

    public string Name => BuildingProperties.BaseKey;

    public IBuildingImageData BuildingImageData { get; }

    public int Level { get; }

    public BuildingObtainSource Source { get; }

    /// <summary>Whether the player has seen the building on an earlier visit to the warehouse.</summary>
    public bool WasViewed { get; private set; }

    /// <summary>Returns false and logs an error if the game data no longer contains the building.</summary>
    public static bool TryLoad(
        StorageDictionary storage, AccessoryIndexRegistrar accessoryIndexRegistrar, IBuildingPropertiesList<T> buildings,
        [MaybeNullWhen(false)] out StoredBuilding<T> building)
    {
        var name = storage.Get(NameKey, "");
        building = buildings.GetBuildingProperties(name) is { } properties
            ? new StoredBuilding<T>(
                properties, accessoryIndexRegistrar, storage.Get(AccessoryIndexKey, -1), storage.Get(LevelKey, 1),
                storage.GetEnum(SourceKey, BuildingObtainSource.Unknown), storage.Get(IsSeenKey, true))
            : null;
        if (building == null)
            Log.Error($"The warehouse contains an unknown building, which is skipped: '{name}'");
        return building != null;
    }

    /// <summary>Called when the warehouse shows the building to the player.</summary>
    public void HasViewed() => _hasViewed = true;

    /// <summary>Called when the player leaves the warehouse.</summary>
    public void ConfirmViewed() => WasViewed |= _hasViewed;

    /// <summary>Called when the building has left the warehouse.</summary>
    public void Removed() => _accessoryIndexRegistrar.DeregisterAccessoryIndexUsage(_accessoryIndexUsage);

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(NameKey, Name);
        storage.Set(LevelKey, Level);
        storage.Set(AccessoryIndexKey, _accessoryIndexUsage.AccessoryIndex);
        storage.SetEnum(SourceKey, Source);
        storage.Set(IsSeenKey, WasViewed);
        return storage;
    }
}
