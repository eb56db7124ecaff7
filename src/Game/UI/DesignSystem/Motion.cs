namespace Harborside.Game.UI;

/// <summary>Small steps for what moves by itself: hovering, sinking, filling.</summary>
public static class Motion
{
    /// <summary>Where a value stands after this frame that needs some seconds for the way from 0 to 1.</summary>
    public static float Towards(float value, float target, float seconds)
    {
        var step = (float)Application.Current.Clock.RealDelta / seconds;
        return value < target ? Math.Min(target, value + step) : Math.Max(target, value - step);
    }
}
