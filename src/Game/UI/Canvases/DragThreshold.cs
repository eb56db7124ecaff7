namespace Harborside.Game.UI;

/// <summary>How far a finger may tremble before it drags: the same distance on every screen.</summary>
public static class DragThreshold
{
    private const float Pixels = 5, ReferenceDensity = 160;

    public static float Of(float density) => Math.Max(Pixels, MathF.Truncate(density * Pixels / ReferenceDensity));
}
