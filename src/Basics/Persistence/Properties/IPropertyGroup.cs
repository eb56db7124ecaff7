namespace Harborside.Game.Persistence;

/// <summary>
/// A class for a part of the game data. Implementations are found by reflection, and created at the start of each session.
/// </summary>
public interface IPropertyGroup<TSelf>
    where TSelf : class, IPropertyGroup<TSelf>
{
    /// <summary>Reads the group. <paramref name="properties"/> gives access to other groups that it refers to, such as buildings.</summary>
    static abstract TSelf Create(IPropertyDictionaryRoot root, Properties properties);
}
