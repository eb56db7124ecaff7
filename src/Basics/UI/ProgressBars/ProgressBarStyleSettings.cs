namespace Harborside.Game.UI;

public sealed record ProgressBarStyleSettings(SurfaceStyle Background, Colour Fill, TextStyleSettings TextStyleSettings);
