namespace Harborside.Game.Persistence;

/// <summary>An object with saved state. Its constructor takes the node that <see cref="Serialize"/> returns.</summary>
public interface IStorable
{
    StorageDictionary Serialize();
}
