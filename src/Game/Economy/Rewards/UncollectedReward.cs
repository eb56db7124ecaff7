using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>A reward that the player hasn't collected yet.</summary>
/// <param name="Text">The key of the text in the popup, or null for a general text.</param>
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
