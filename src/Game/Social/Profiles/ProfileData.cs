namespace Harborside.Game.Social;

/// <summary>What other players may know of somebody.</summary>
/// <param name="DisplayName">Empty when he has none.</param>
public sealed record ProfileData(string DisplayName);
