using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A tree, a rock or the like, with which the game dresses land that nobody has bought yet.</summary>
public sealed class Scenery(StorageDictionary storage, SceneryProperties properties, GridIndex index)
    : GridTile<IBaseIsland>(storage, properties, index)
{
    /// <summary>Above 0 when it vanishes together with others, one after the other.</summary>
    public float RemoveDelay { get; private set; }

    /// <param name="delay">In seconds. The grid forgets it at once, only its picture stays.</param>
    public void Destroy(float delay)
    {
        RemoveDelay = delay;
        Destroy();
    }
}
