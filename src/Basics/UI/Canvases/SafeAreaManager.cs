namespace Harborside.Game.UI;

/// <summary>Provides the safe area: the part of the screen that the device doesn't cover, for example with a camera.</summary>
public static class SafeAreaManager
{
    public static event Action SafeAreaChangedEvent
    {
        add => Application.Current.Screen.Changed += value;
        remove => Application.Current.Screen.Changed -= value;
    }

    /// <summary>Returns the distances between the edges of the screen and the safe area, in pixels.</summary>
    public static Insets GetSafeArea() => Application.Current.Screen.SafeArea;

    /// <summary>Returns the distances between the edges of a canvas and the safe area, in canvas units, rounded.</summary>
    public static Insets GetAdjustedSafeAreaOffsets((int Width, int Height) canvasSize)
    {
        var screen = Application.Current.Screen;
        var (x, y) = (canvasSize.Width / screen.Size.X, canvasSize.Height / screen.Size.Y);
        var covered = GetSafeArea();
        return new Insets(
            MathF.Round(x * covered.Left), MathF.Round(y * covered.Bottom), MathF.Round(x * covered.Right), MathF.Round(y * covered.Top));
    }
}
