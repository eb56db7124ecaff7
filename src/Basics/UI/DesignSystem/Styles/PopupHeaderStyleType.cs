namespace Harborside.Game.UI;

/// <summary>The styles of popup headers; see <see cref="PopupHeaderStyleSettingsAssetCollection"/>.</summary>
public enum PopupHeaderStyleType
{
    Rounded_White = 0,
    Rounded_Blue = 1,
    Rounded_Purple = 2,
    Rounded_Red = 3,
    Rounded_Orange = 4,
    Rounded_Gold = 5,
    Square_White = 6,
    Square_Gray = 7,
    Square_Blue = 8,
    Square_Orange = 9,
    Fancy_Orange = 10,
    Square_Purple = 11,
    Square_Red = 12,
    Square_Gold = 13,
    Fancy_Blue = 14,
    Fancy_Purple = 15,
    Fancy_Gold = 16,
    Square_LevelUp = 17,
    Rounded_Event = 18,
}
