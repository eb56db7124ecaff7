namespace Harborside.Game.UI;

/// <summary>A vertical gradient of two colours.</summary>
/// <param name="TopColor">The colour at the top.</param>
/// <param name="BottomColor">The colour at the bottom.</param>
/// <param name="ColorFadeOffset">Shifts the gradient towards the top colour, as a share of the height.</param>
public sealed record FrameGradientSettings(Colour TopColor, Colour BottomColor, float ColorFadeOffset = 0);
