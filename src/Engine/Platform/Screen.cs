using System.Numerics;

namespace Harborside.Engine;

/// <summary>The surface that the game is shown on. It has a size without a window too, which tests may change.</summary>
public sealed class Screen
{
    /// <summary>Raised when any of its measures changed.</summary>
    public event Action? Changed;

    /// <summary>Width and height in pixels.</summary>
    public Vector2 Size { get; private set; } = new(1920, 1080);

    /// <summary>Pixels an inch; 96 where nobody knows.</summary>
    public float Density { get; private set; } = 96;

    /// <summary>Pixels along the edges that the device itself covers, by a camera or a rounded corner.</summary>
    public Insets SafeArea { get; private set; }

    public void Set(Vector2 size, float density = 96, Insets safeArea = default)
    {
        if (size == Size && density == Density && safeArea == SafeArea)
            return;
        (Size, Density, SafeArea) = (size, density, safeArea);
        Changed?.Invoke();
    }
}
