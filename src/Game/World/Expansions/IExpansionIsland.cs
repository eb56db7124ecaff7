namespace Harborside.Game.World;

/// <summary>An island whose land is unlocked in expansion blocks.</summary>
public interface IExpansionIsland : IBaseIsland
{
    IExpansionManager<IExpansionBlock> ExpansionManager { get; }
}
