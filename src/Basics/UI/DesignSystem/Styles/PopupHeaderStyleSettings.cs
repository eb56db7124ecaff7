using System.Numerics;

namespace Harborside.Game.UI;

/// <param name="CloseButtonOffset">How far the close button is from its usual place.</param>
public sealed record PopupHeaderStyleSettings(
    Colour Ribbon, TextStyleSettings TitleTextStyleSettings, TextStyleSettings SubtitleTextStyleSettings,
    Vector2 CloseButtonOffset = default);
