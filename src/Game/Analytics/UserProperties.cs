namespace Harborside.Game.Analytics;

/// <summary>Tells the analytics services who is playing.</summary>
public static class UserProperties
{
    public static void SetLevelUserProperty(int level)
    {
    }
}
