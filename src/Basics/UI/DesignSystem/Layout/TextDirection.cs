namespace Harborside.Game.UI;

/// <summary>The text direction of the player's language.</summary>
public static class TextDirection
{
    public static bool IsRightToLeft => Localization.CurrentCulture.IsRightToLeft;
}
