using System.Numerics;

namespace Harborside.Game.Foundation;

public static class TransformExtensions
{
    /// <summary>Mirrors the object horizontally, or undoes that.</summary>
    public static void SetFlipped(this Transform transform, bool isFlipped)
    {
        var width = MathF.Abs(transform.Scale.X);
        transform.Scale = new Vector2(isFlipped ? -width : width, transform.Scale.Y);
    }
}
