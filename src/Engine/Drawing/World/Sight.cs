using System.Numerics;

namespace Harborside.Engine;

/// <summary>How a camera looks at its stage: what it sees changes only with this or with the stage.</summary>
internal readonly record struct Sight(Camera Camera, Matrix4x4 View, PixelArea Viewport, Colour? Background)
{
    /// <summary>Where a point of the world is seen, in pixels from the lower left corner.</summary>
    public Vector2 ToPixel(Vector3 point)
    {
        var projected = Vector4.Transform(point, View);
        var share = (new Vector2(projected.X, projected.Y) / projected.W / 2) + new Vector2(0.5f);
        return new Vector2(Viewport.Left, Viewport.Top) + (share * new Vector2(Viewport.Width, Viewport.Height));
    }
}
