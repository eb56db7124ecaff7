namespace Harborside.Game.UI;

/// <summary>Shrinks a rectangle that fills the screen to what the device leaves free.</summary>
public sealed class SafeAreaRect : SafeAreaListener
{
    /// <summary>Beyond this shape the eye would have to wander too far.</summary>
    public const float WidestHUD = 2.2f;

    public bool IsHorizontal { get; init; } = true;

    public bool IsVertical { get; init; } = true;

    /// <summary>What the design already keeps free; only what exceeds it counts.</summary>
    public Insets Margins { get; init; }

    /// <summary>On a screen that is wider in proportion to its height, the rectangle keeps to the middle.</summary>
    public float WidestAspect { get; init; } = float.MaxValue;

    /// <summary>The distances that it keeps now.</summary>
    public Insets AdjustedSafeAreaMargins { get; private set; }

    public static float AdjustOffset(float offset, float margin, bool isEnabled) => isEnabled ? Math.Max(0, offset - margin) : 0;

    protected override void ApplySafeArea(Insets covered)
    {
        var (width, height) = RootCanvas!.CanvasSize;
        var beside = Math.Max(0, (width - (height * WidestAspect)) / 2);
        AdjustedSafeAreaMargins = new Insets(
            Math.Max(beside, AdjustOffset(covered.Left, Margins.Left, IsHorizontal)),
            AdjustOffset(covered.Bottom, Margins.Bottom, IsVertical),
            Math.Max(beside, AdjustOffset(covered.Right, Margins.Right, IsHorizontal)),
            AdjustOffset(covered.Top, Margins.Top, IsVertical));
        Object.Rect.Fill(AdjustedSafeAreaMargins);
    }
}
