namespace Harborside.Game.UI;

/// <summary>The colours of a banner; see <see cref="BannerGradientAssetCollection"/>.</summary>
public enum BannerGradientType
{
    None = -1,
    Default_Blue = 0,
    Default_Pink = 1,
    Default_Red = 2,
    Default_Yellow = 3,
    DailyProgress_Blue = 4,
    DailyProgress_Purple = 5,
    DailyProgress_Green = 6,
    Default_Purple = 7,
    CatchingCrooks_DarkBlue = 8,
    Default_Black = 9,
    TrafficTurmoil_Yellow = 10,
    BurningBuilding_Red = 11,
}
