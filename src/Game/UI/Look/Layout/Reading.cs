using System.Globalization;

namespace Harborside.Game.UI;

/// <summary>How the player's language runs.</summary>
public static class Reading
{
    public static bool IsRightToLeft => CultureInfo.CurrentCulture.TextInfo.IsRightToLeft;
}
