namespace Harborside.Game.Buildings;

/// <summary>The pictures of a road tile.</summary>
/// <param name="Picture">An empty string for a tile without roads.</param>
/// <param name="ForegroundPicture">The path that crosses above it, if there is one.</param>
public readonly record struct RoadSpriteData(string Picture, string? ForegroundPicture);
