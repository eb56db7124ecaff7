using Harborside.Game.Persistence;

namespace Harborside.Game.Quests;

/// <summary>The progress of a quest, which is stored in the save.</summary>
public class QuestProgressor(StorageDictionary storage, long startProgress) : IStorable
{
    /// <summary>Raised with the old and the new progress.</summary>
    public event Action<long, long>? ProgressChangedEvent;

    public long Progress
    {
        get;
        set
        {
            var old = field;
            if (value == old)
                return;
            field = value;
            ProgressChangedEvent?.Invoke(old, value);
        }
    } = storage.Get("Progress", startProgress);

    public virtual void Release()
    {
    }

    public virtual StorageDictionary Serialize()
    {
        var node = new StorageDictionary();
        node.Set("Progress", Progress);
        return node;
    }
}
