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

    public static Insets AdjustOffsets(Insets offsets, Insets margins, bool isHorizontal, bool isVertical) => new(
        AdjustOffset(offsets.Left, margins.Left, isHorizontal), AdjustOffset(offsets.Bottom, margins.Bottom, isVertical),
        AdjustOffset(offsets.Right, margins.Right, isHorizontal), AdjustOffset(offsets.Top, margins.Top, isVertical));

    protected override void ApplySafeArea(Insets covered)
    {
        var (width, height) = RootCanvas!.CanvasSize;
        var beside = Math.Max(0, (width - (height * MaxAspect)) / 2);
        var margins = AdjustOffsets(covered, Margins, IsHorizontal, IsVertical);
        AdjustedSafeAreaMargins = margins with { Left = Math.Max(beside, margins.Left), Right = Math.Max(beside, margins.Right) };
        Object.Rect.Fill(AdjustedSafeAreaMargins);
    }
}
