namespace Harborside.Game.UI;

/// <summary>Marks the canvas of a whole screen, and raises an event when its size changes.</summary>
public sealed class RootCanvas(Canvas canvas) : Component
{
    public event Action? SizeChangedEvent;

    /// <summary>The size in canvas units, rounded.</summary>
    public (int Width, int Height) CanvasSize { get; private set; }

    public float ScaleFactor => canvas.ScaleFactor;

    /// <summary>Measures the canvas. <see cref="CanvasSize"/> follows with the next event.</summary>
    public (int Width, int Height) GetCanvasSize() =>
        ((int)MathF.Round(canvas.Object.Rect.Size.X), (int)MathF.Round(canvas.Object.Rect.Size.Y));

    protected override void OnFirstFrame() => OnSizeChanged();

    protected override void OnSizeChanged()
    {
        var size = GetCanvasSize();
        if (size == CanvasSize)
            return;
        CanvasSize = size;
        SizeChangedEvent?.Invoke();
    }
}
