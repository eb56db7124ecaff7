using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A suggestion of how the player can improve the town.</summary>
/// <param name="Follow">Opens the popup in which the player can do it.</param>
public sealed record CityAdvice(string Icon, ILocalizedString Title, ILocalizedString Description, Action Follow);
