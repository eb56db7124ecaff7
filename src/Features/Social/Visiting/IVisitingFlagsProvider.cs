using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Tells other players in which ways they can help on the player's islands.</summary>
public interface IVisitingFlagsProvider
{
    /// <param name="flags">The list to which the texts are added, each only once.</param>
    void AddVisitingDataFlags(IslandsManager islandsManager, List<string> flags);
}
