namespace Harborside.Game.Persistence;

/// <summary>The save is valid, but a newer version of the game has written it, and this version can't read it.</summary>
public sealed class NewerVersionException(string message) : InvalidOperationException(message);
