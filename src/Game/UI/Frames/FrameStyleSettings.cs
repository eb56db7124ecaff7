namespace Harborside.Game.UI;

/// <summary>The colours of a card and of the words on its frame, and whether light sweeps over it now and then.</summary>
public sealed record FrameStyleSettings(
    FrameGradientType HeaderFrameGradientType,
    TextStyleType HeaderTextStyleType,
    bool ShowShineEffect,
    FrameGradientType BodyFrameGradientType);
