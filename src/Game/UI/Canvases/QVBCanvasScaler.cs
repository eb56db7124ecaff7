using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>How a canvas finds its scale.</summary>
public enum ScaleMode
{
    ConstantPixelSize = 0,
    ScaleWithScreenSize = 1,
    ConstantPhysicalSize = 2,

    /// <summary>Like <see cref="ScaleWithScreenSize"/>, but a little smaller on screens that are large to the eye.</summary>
    ScaleWithDPIScreenSize = 99,
}

/// <summary>How width and height of the screen decide together.</summary>
public enum ScreenMatchMode
{
    MatchWidthOrHeight,
    Expand,
    Shrink,
}

/// <summary>Keeps the interface in proportion to the window.</summary>
public sealed class QVBCanvasScaler(Canvas canvas) : Component
{
    public ScaleMode UIScaleMode { get; init; } = ScaleMode.ScaleWithScreenSize;

    public ScreenMatchMode ScreenMatchMode { get; init; }

    /// <summary>The screen for which the interface is drawn.</summary>
    public Vector2 ReferenceResolution { get; init; } = new(1920, 1080);

    public float ReferenceDPI { get; init; } = 96;

    /// <summary>0 follows the width, 1 the height.</summary>
    public float MatchWidthOrHeight { get; init; } = 1;

    /// <summary>For the constant sizes.</summary>
    public float ScaleFactor { get; init; } = 1;

    public float LargeScreenThresholdInches { get; init; } = 2.69f;

    /// <summary>What is lost for each inch above the threshold.</summary>
    public float LargeScreenDampeningFactor { get; init; } = 0.025f;

    /// <summary>Below that nobody could read.</summary>
    public float MinimumCanvasScale { get; init; } = 0.6f;

    /// <summary>Where the canvas would be narrower or lower, everything becomes smaller still, so that nothing is cut off.</summary>
    public Vector2 SmallestCanvas { get; init; }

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
        var largest = screen / SmallestCanvas;
        return MathF.Min(MathF.Min(largest.X, largest.Y), MathF.Max(MinimumCanvasScale, scale));
    }

    private float FitScreen(Vector2 screen)
    {
        var ratio = screen / ReferenceResolution;
        return ScreenMatchMode switch
        {
            // Halfway between twice and half as large lies the same size.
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
