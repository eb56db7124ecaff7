using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Tells from which level on something is open.</summary>
public sealed class UnlockAtLevelBalloon : ButtonGridTileIcon
{
    public required QVBText LevelText { get; init; }

    public void Initialize(Action? onClicked, int unlockLevel)
    {
        Initialize(onClicked);
        LevelText.LocalizedString = Localization.Integer(unlockLevel, NumberFormatting.None);
    }
}
