using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>A part of the game with its own saved state. The methods are called in the order in which the features were created.</summary>
public interface IGameFeature : IStorable
{
    /// <summary>Called when all managers exist. Popups and waiting routines begin here; constructors only read the saved state.</summary>
    void OnGameStarted()
    {
    }

    /// <summary>Called after each save. <see cref="StorageController.IsSaved"/> says whether it succeeded.</summary>
    /// <param name="isLeaving">
    /// Whether the game pauses or ends, so that no frames may follow. Then this is only called if the server has just received the save.
    /// </param>
    void OnSaved(StorageController storageController, bool isLeaving)
    {
    }

    /// <summary>Called when the player minimises the game or comes back, and with true when they close it while it isn't minimised.</summary>
    void ApplicationPaused(bool isPaused)
    {
    }

    /// <summary>Called at the end of the session, after its routines have been stopped.</summary>
    void Release()
    {
    }
}

/// <summary>
/// A feature that is found by reflection. It is created when the game is first asked for it, at the latest when the game starts.
/// </summary>
public interface IGameFeature<TSelf> : IGameFeature
    where TSelf : class, IGameFeature<TSelf>
{
    /// <summary>The key in the save, which must never change.</summary>
    static abstract string StorageKey { get; }

    /// <summary>Creates the feature. The islands may not exist yet, so access them only after the game has started.</summary>
    static abstract TSelf Create(StorageDictionary node, Game game);
}
