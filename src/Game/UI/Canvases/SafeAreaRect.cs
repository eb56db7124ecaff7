namespace Harborside.Game.UI;

/// <summary>Shrinks a rectangle that fills the screen to what the device leaves free.</summary>
public sealed class SafeAreaRect : SafeAreaListener
{
    public bool IsHorizontal { get; init; } = true;

    public bool IsVertical { get; init; } = true;

    /// <summary>What the design already keeps free; only what exceeds it counts.</summary>
    public Insets Margins { get; init; }

    /// <summary>The distances that it keeps now.</summary>
    public Insets AdjustedSafeAreaMargins { get; private set; }

    public static float AdjustOffset(float offset, float margin, bool isEnabled) => isEnabled ? Math.Max(0, offset - margin) : 0;

    protected override void ApplySafeArea(Insets covered)
    {
        AdjustedSafeAreaMargins = new Insets(
            AdjustOffset(covered.Left, Margins.Left, IsHorizontal),
            AdjustOffset(covered.Bottom, Margins.Bottom, IsVertical),
            AdjustOffset(covered.Right, Margins.Right, IsHorizontal),
            AdjustOffset(covered.Top, Margins.Top, IsVertical));
        Object.Rect.Fill(AdjustedSafeAreaMargins);
    }
}
