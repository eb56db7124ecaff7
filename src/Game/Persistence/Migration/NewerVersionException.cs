namespace Harborside.Game.Persistence;

/// <summary>Nothing is wrong with the save, but a newer version of the game has written it: only that one knows what is in it.</summary>
public sealed class NewerVersionException(string message) : InvalidOperationException(message);
