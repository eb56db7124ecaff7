using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>How the scale of a canvas is calculated.</summary>
public enum ScaleMode
{
    ConstantPixelSize = 0,
    ScaleWithScreenSize = 1,
    ConstantPhysicalSize = 2,

    /// <summary>Like <see cref="ScaleWithScreenSize"/>, but a little smaller on physically large screens.</summary>
    ScaleWithDPIScreenSize = 99,
}

/// <summary>How the scale depends on the width and the height of the screen.</summary>
public enum ScreenMatchMode
{
    MatchWidthOrHeight,
    Expand,
    Shrink,
}

/// <summary>Scales a canvas with the size of the window.</summary>
public sealed class QVBCanvasScaler(Canvas canvas) : Component
{
    public ScaleMode UIScaleMode { get; init; } = ScaleMode.ScaleWithScreenSize;

    public ScreenMatchMode ScreenMatchMode { get; init; }

    /// <summary>The screen size at which the scale is 1.</summary>
    public Vector2 ReferenceResolution { get; init; } = new(1920, 1080);

    public float ReferenceDPI { get; init; } = 96;

    /// <summary>0 scales with the width, 1 with the height, and values in between with both.</summary>
    public float MatchWidthOrHeight { get; init; } = 1;

    /// <summary>The scale for the two modes with a constant size.</summary>
    public float ScaleFactor { get; init; } = 1;

    public float LargeScreenThresholdInches { get; init; } = 2.69f;

    /// <summary>How much the scale is reduced for each inch above the threshold.</summary>
    public float LargeScreenDampeningFactor { get; init; } = 0.025f;

    /// <summary>Below this scale texts would be unreadable. <see cref="MinCanvasSize"/> has priority.</summary>
    public float MinimumCanvasScale { get; init; } = 0.6f;

    /// <summary>
    /// The minimum size of the canvas in its own units. In smaller windows the scale is reduced further, so that nothing is cut off.
    /// </summary>
    public Vector2 MinCanvasSize { get; init; }

    private float HeightShare => Math.Clamp(MatchWidthOrHeight, 0, 1);

    public float GetScale(Vector2 screen, float density) => UIScaleMode switch
    {
        ScaleMode.ConstantPixelSize => ScaleFactor,
        ScaleMode.ConstantPhysicalSize => density / ReferenceDPI * ScaleFactor,
        ScaleMode.ScaleWithScreenSize => Limit(FitScreen(screen), screen),
        _ => Limit(FitScreen(screen) * GetDamping(screen, density), screen),
    };

    protected override void OnEnabled()
    {
        Application.Current.Screen.Changed += Apply;
        Apply();
    }

    protected override void OnDisabled()
    {
        Application.Current.Screen.Changed -= Apply;
        canvas.ScaleFactor = 1;
    }

    private void Apply() => canvas.ScaleFactor = GetScale(Application.Current.Screen.Size, Application.Current.Screen.Density);

    private float Limit(float scale, Vector2 screen)
    {
        var largest = screen / MinCanvasSize;
        return MathF.Min(MathF.Min(largest.X, largest.Y), MathF.Max(MinimumCanvasScale, scale));
    }

    private float FitScreen(Vector2 screen)
    {
        var ratio = screen / ReferenceResolution;
        return ScreenMatchMode switch
        {
            // Interpolates logarithmically: the middle between twice and half the size is the same size.
            ScreenMatchMode.MatchWidthOrHeight => MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), HeightShare)),
            ScreenMatchMode.Expand => MathF.Min(ratio.X, ratio.Y),
            _ => MathF.Max(ratio.X, ratio.Y),
        };
    }

    private float GetDamping(Vector2 screen, float density)
    {
        var inches = float.Lerp(screen.X, screen.Y, HeightShare) / density;
        return 1 - (MathF.Max(0, inches - LargeScreenThresholdInches) * LargeScreenDampeningFactor);
    }
}
