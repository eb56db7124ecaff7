using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Somebody who wants the screen to look like a film. Every object counts for itself.</summary>
public sealed class CinematicHUDRequest(CinematicHUDType type = CinematicHUDType.Default)
{
    public CinematicHUDType CinematicHUDType => type;

    public ILocalizedString? TitleText { get; init; }

    /// <summary>What to do, in three words.</summary>
    public ILocalizedString? BottomText { get; init; }
}
