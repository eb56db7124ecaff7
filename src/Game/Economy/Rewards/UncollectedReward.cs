using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A reward that waits for the player.</summary>
/// <param name="Text">The key of what its window says, if that is something of its own.</param>
public sealed record UncollectedReward(PendingReward Pending, string? Text) : IStorable
{
    private const string TextKey = "Text";

    public UncollectedReward(StorageDictionary storage, IBuildingPropertiesList<IBuildingProperties> buildings)
        : this(new PendingReward(storage, buildings), storage.Get<string?>(TextKey, null))
    {
    }

    public StorageDictionary Serialize()
    {
        var storage = Pending.Serialize();
        if (Text != null)
            storage.Set(TextKey, Text);
        return storage;
    }
}
