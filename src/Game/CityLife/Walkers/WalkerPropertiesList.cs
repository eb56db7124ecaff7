namespace Harborside.Game.CityLife;

/// <summary>All kinds of people, cars and boats.</summary>
public sealed class WalkerPropertiesList;
