namespace Harborside.Game.CityLife;

/// <summary>Somebody who wants the screen to look like a film. Every object counts for itself.</summary>
public sealed class CinematicHUDRequest;
