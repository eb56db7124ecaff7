using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Requests the bars above and below the picture. Requests are compared by reference.</summary>
public sealed class CinematicHUDRequest(CinematicHUDType type = CinematicHUDType.Default)
{
    public CinematicHUDType CinematicHUDType => type;

    public ILocalizedString? TitleText { get; init; }

    /// <summary>A short instruction for the player.</summary>
    public ILocalizedString? BottomText { get; init; }

    /// <summary>Whether everything between the bars is darkened and takes no clicks.</summary>
    public bool ShowModalBackground { get; init; }
}
