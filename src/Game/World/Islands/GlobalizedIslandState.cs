using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// The totals of one of the player's islands. All of these islands share one happiness, population and number of jobs, so changes are also
/// added to the totals of the game.
/// </summary>
public sealed class GlobalizedIslandState(StorageDictionary storage, GameState gameState, string islandName)
    : IslandState(storage, islandName)
{
    public override int TotalHappiness => gameState.GlobalHappiness.Value;

    public override int TotalPopulation => gameState.GlobalPopulation.Value;

    public override int TotalEmployees => gameState.GlobalEmployees.Value;

    public override void AddPopulation(int amount)
    {
        base.AddPopulation(amount);
        gameState.AddGlobalPopulation(amount);
    }

    public override void AddHousing(int amount)
    {
        base.AddHousing(amount);
        gameState.AddGlobalHousing(amount);
    }

    public override void AddHappiness(int amount)
    {
        base.AddHappiness(amount);
        gameState.AddGlobalHappiness(amount);
    }

    public override void AddEmployees(int amount)
    {
        base.AddEmployees(amount);
        gameState.AddGlobalEmployees(amount);
    }

    public override void AddJobs(int amount)
    {
        base.AddJobs(amount);
        gameState.AddGlobalJobs(amount);
    }
}
