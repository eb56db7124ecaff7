namespace Harborside.Game.Buildings;

/// <summary>The pictures of a piece of road.</summary>
/// <param name="ForegroundPicture">The path that leads over it, if any.</param>
public readonly record struct RoadSpriteData(string Picture, string? ForegroundPicture);
