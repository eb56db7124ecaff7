using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>What helps the city.</summary>
/// <param name="Follow">Leads there.</param>
public sealed record CityAdvice(string Icon, ILocalizedString Title, ILocalizedString Description, Action Follow);
