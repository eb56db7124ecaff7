namespace Harborside.Game.World;

/// <summary>An island whose land is unlocked block by block.</summary>
public interface IExpansionIsland : IBaseIsland
{
    IExpansionManager<IExpansionBlock> ExpansionManager { get; }
}
