namespace Harborside.Game.UI;

/// <summary>A language in which the game can be played.</summary>
/// <param name="Identifier">Its name in saves.</param>
/// <param name="ISOCode">Short, such as "en".</param>
public sealed record Culture(string Identifier, string ISOCode);
