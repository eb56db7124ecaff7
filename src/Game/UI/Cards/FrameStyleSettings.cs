namespace Harborside.Game.UI;

/// <summary>The style of a card: the colours of its frame, title and background, and whether it has a shine effect.</summary>
public sealed record FrameStyleSettings(
    FrameGradientType HeaderFrameGradientType,
    TextStyleType HeaderTextStyleType,
    bool ShowShineEffect,
    FrameGradientType BodyFrameGradientType);
