namespace Harborside.Game.UI;

/// <summary>How the player's language runs.</summary>
public static class TextDirection
{
    public static bool IsRightToLeft => Localization.CurrentCulture.IsRightToLeft;
}
