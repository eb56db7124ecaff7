using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A tree, rock or the like that decorates land which the player hasn't bought yet.</summary>
public sealed class Scenery(StorageDictionary storage, SceneryProperties properties, GridIndex index)
    : GridTile<IBaseIsland>(storage, properties, index)
{
    /// <summary>Greater than 0 if the picture disappears some time after the object, because much scenery is removed at once.</summary>
    public float RemoveDelay { get; private set; }

    /// <param name="delay">In seconds. If it is greater than 0, the picture disappears later than the object.</param>
    public void Destroy(float delay)
    {
        RemoveDelay = delay;
        Destroy();
    }
}
