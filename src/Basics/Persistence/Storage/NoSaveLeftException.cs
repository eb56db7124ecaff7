namespace Harborside.Game.Persistence;

/// <summary>
/// No game could be created from any save although some are valid, so the fault is in the program. It must not start a new game, which
/// would replace the valid saves.
/// </summary>
public sealed class NoSaveLeftException() : Exception("No save is left to try.");
