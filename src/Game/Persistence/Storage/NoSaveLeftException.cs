namespace Harborside.Game.Persistence;

/// <summary>No game could be made from any save, though some are sound: the program is at fault, and must not begin anew over them.</summary>
public sealed class NoSaveLeftException() : Exception("No save is left to try.");
