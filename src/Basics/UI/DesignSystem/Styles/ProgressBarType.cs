namespace Harborside.Game.UI;

/// <summary>The styles of progress bars; see <see cref="ProgressBarStyleSettingsAssetCollection"/>.</summary>
public enum ProgressBarType
{
    None = -1,
    Default_Green = 0,
    Default_Blue = 1,
    Default_Orange = 2,
    Inset_Green = 3,
    Inset_Blue = 4,
    Inset_Orange = 5,
    DailyProgress_Start = 6,
    DailyProgress_Center = 7,
    DailyProgress_End = 8,
    Building_Green = 9,
    Building_Blue = 10,
    Default_Gold = 11,
}
