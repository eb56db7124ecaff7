using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>A part of the game with a state of its own. Its hooks are called in the order in which features were made.</summary>
public interface IGameFeature : IStorable
{
    /// <summary>All managers are there. What opens popups or starts waiting begins here; constructors only read.</summary>
    void OnGameStarted()
    {
    }

    /// <summary>A save has been handed to the disk.</summary>
    void OnSaved(StorageController storageController)
    {
    }

    void ApplicationPaused(bool isPaused)
    {
    }

    /// <summary>The session ends. Its routines have ended already.</summary>
    void Release()
    {
    }
}

/// <summary>
/// Makes a saved feature known: nothing else is needed. It is made when somebody asks the game for it, at the latest when the game starts.
/// </summary>
public interface IGameFeature<TSelf> : IGameFeature
    where TSelf : class, IGameFeature<TSelf>
{
    /// <summary>Its name in the save, never changed.</summary>
    static abstract string StorageKey { get; }

    /// <summary>Takes from the game what it needs. Islands may not be there yet: whoever needs them asks when the game has started.</summary>
    static abstract TSelf Create(StorageDictionary node, Game game);
}
