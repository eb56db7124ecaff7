namespace Harborside.Game.Backend;

/// <summary>How far the game is with the cloud save of the signed-in player. A table in <c>docs/server.md</c> explains the steps.</summary>
public enum CloudSaveStep
{
    SignedOut,
    NotRead,
    Reading,
    LocalChosen,
    Conflict,
    CloudChosen,
    NewerGame,

    /// <summary>The town on this device belongs to the account. Only in this step, saves are pushed.</summary>
    Owned,

    /// <summary>The server no longer links the town with the account.</summary>
    Unlinked,
}
