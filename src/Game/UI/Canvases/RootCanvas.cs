namespace Harborside.Game.UI;

/// <summary>The canvas of a whole screen, whose size others follow.</summary>
public sealed class RootCanvas(Canvas canvas) : Component
{
    public event Action? SizeChangedEvent;

    /// <summary>In whole units.</summary>
    public (int Width, int Height) CanvasSize { get; private set; }

    public float ScaleFactor => canvas.ScaleFactor;

    protected override void OnFirstFrame() => OnSizeChanged();

    protected override void OnSizeChanged()
    {
        var size = ((int)MathF.Round(canvas.Object.Rect.Size.X), (int)MathF.Round(canvas.Object.Rect.Size.Y));
        if (size == CanvasSize)
            return;
        CanvasSize = size;
        SizeChangedEvent?.Invoke();
    }
}
