namespace Harborside.Engine;

/// <summary>
/// Thrown if the machine can't show the game. The message states the reason in one sentence, and helps the player to solve the problem.
/// </summary>
public sealed class NoGraphicsException(string message) : Exception(message);
