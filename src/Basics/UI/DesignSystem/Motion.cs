namespace Harborside.Game.UI;

/// <summary>Helps with small animations that are updated in each frame, such as hover effects.</summary>
public static class Motion
{
    /// <summary>Moves a value towards a target by one frame, at a speed that needs the given seconds from 0 to 1.</summary>
    public static float Towards(float value, float target, float seconds)
    {
        var step = (float)Application.Current.Clock.RealDelta / seconds;
        return value < target ? Math.Min(target, value + step) : Math.Max(target, value - step);
    }
}
