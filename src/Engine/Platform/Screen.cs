using System.Numerics;

namespace Harborside.Engine;

/// <summary>The surface on which the game is shown. It also has a size without a window, which tests can change.</summary>
public sealed class Screen
{
    /// <summary>Raised when the size or any other measure of the screen has changed.</summary>
    public event Action? Changed;

    /// <summary>Width and height in pixels.</summary>
    public Vector2 Size { get; private set; } = new(1920, 1080);

    /// <summary>Pixels per inch; 96 if it isn't known.</summary>
    public float Density { get; private set; } = 96;

    /// <summary>Pixels along the edges that the device itself covers, for example with a camera or rounded corners.</summary>
    public Insets SafeArea { get; private set; }

    public void Set(Vector2 size, float density = 96, Insets safeArea = default)
    {
        if (size == Size && density == Density && safeArea == SafeArea)
            return;
        Size = size;
        Density = density;
        SafeArea = safeArea;
        Changed?.Invoke();
    }
}
