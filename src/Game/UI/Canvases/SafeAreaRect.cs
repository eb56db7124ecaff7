namespace Harborside.Game.UI;

/// <summary>Shrinks a full-screen rectangle to the safe area.</summary>
public sealed class SafeAreaRect : SafeAreaListener
{
    /// <summary>The maximum aspect ratio of the HUD. On wider screens its parts would be too far apart.</summary>
    public const float MaxHUDAspect = 2.2f;

    public bool IsHorizontal { get; init; } = true;

    public bool IsVertical { get; init; } = true;

    /// <summary>Margins that the design leaves free anyway. Only the part of the safe area that exceeds them is added.</summary>
    public Insets Margins { get; init; }

    /// <summary>The maximum aspect ratio. On wider screens the rectangle is centred.</summary>
    public float MaxAspect { get; init; } = float.MaxValue;

    /// <summary>The present distances from the edges of the screen.</summary>
    public Insets AdjustedSafeAreaMargins { get; private set; }

    public static float AdjustOffset(float offset, float margin, bool isEnabled) => isEnabled ? Math.Max(0, offset - margin) : 0;

    protected override void ApplySafeArea(Insets covered)
    {
        var (width, height) = RootCanvas!.CanvasSize;
        var beside = Math.Max(0, (width - (height * MaxAspect)) / 2);
        AdjustedSafeAreaMargins = new Insets(
            Math.Max(beside, AdjustOffset(covered.Left, Margins.Left, IsHorizontal)),
            AdjustOffset(covered.Bottom, Margins.Bottom, IsVertical),
            Math.Max(beside, AdjustOffset(covered.Right, Margins.Right, IsHorizontal)),
            AdjustOffset(covered.Top, Margins.Top, IsVertical));
        Object.Rect.Fill(AdjustedSafeAreaMargins);
    }
}
