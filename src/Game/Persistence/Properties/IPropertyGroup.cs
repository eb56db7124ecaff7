namespace Harborside.Game.Persistence;

/// <summary>Makes a group of the game data known: nothing else is needed. It is read when a session begins.</summary>
public interface IPropertyGroup<TSelf>
    where TSelf : class, IPropertyGroup<TSelf>
{
    /// <summary>Reads the group. What it refers to, such as buildings, is in the properties.</summary>
    static abstract TSelf Create(IPropertyDictionaryRoot root, Properties properties);
}
