namespace Harborside.Engine;

/// <summary>The machine can't show the game; the message says why in one sentence that a player can act on.</summary>
public sealed class NoGraphicsException(string message) : Exception(message);
