namespace Harborside.Game.UI;

public sealed record PopupHeaderStyleSettings(
    Colour Ribbon, TextStyleSettings TitleTextStyleSettings, TextStyleSettings SubtitleTextStyleSettings);
