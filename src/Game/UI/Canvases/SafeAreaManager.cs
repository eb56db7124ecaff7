namespace Harborside.Game.UI;

/// <summary>Knows which parts of the screen the device itself covers.</summary>
public static class SafeAreaManager
{
    public static event Action SafeAreaChangedEvent
    {
        add => Application.Current.Screen.Changed += value;
        remove => Application.Current.Screen.Changed -= value;
    }

    /// <summary>How far each edge of the free area lies inside a canvas, in whole units.</summary>
    public static Insets GetAdjustedSafeAreaOffsets((int Width, int Height) canvasSize)
    {
        var screen = Application.Current.Screen;
        var (x, y) = (canvasSize.Width / screen.Size.X, canvasSize.Height / screen.Size.Y);
        var covered = screen.SafeArea;
        return new Insets(
            MathF.Round(x * covered.Left), MathF.Round(y * covered.Bottom), MathF.Round(x * covered.Right), MathF.Round(y * covered.Top));
    }
}
