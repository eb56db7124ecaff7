namespace Harborside.Game.Persistence;

/// <summary>A saved model. Its constructor takes the node that this gives.</summary>
public interface IStorable
{
    StorageDictionary Serialize();
}
