namespace Harborside.Game.UI;

/// <summary>Two colours from the top to the foot of a graphic.</summary>
/// <param name="ColorFadeOffset">How far, in shares of the height, everything moves towards the top colour.</param>
public sealed record FrameGradientSettings(Colour TopColor, Colour BottomColor, float ColorFadeOffset = 0);
