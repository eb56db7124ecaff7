namespace Harborside.Game.Core;

/// <summary>Tells with which version a town was begun, for features that stay unchanged in older towns.</summary>
/// <param name="FirstVersion">The version of the program with which the town was begun.</param>
public sealed record LegacyFeatureFlags(QVBGameVersion FirstVersion);
