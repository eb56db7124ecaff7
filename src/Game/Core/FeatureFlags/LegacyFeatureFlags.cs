namespace Harborside.Game.Core;

/// <summary>For features that stay as they were in towns of older versions.</summary>
/// <param name="FirstVersion">The version of the program with which the town was begun.</param>
public sealed record LegacyFeatureFlags(QVBGameVersion FirstVersion);
