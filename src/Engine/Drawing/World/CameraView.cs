using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// The camera, matrix, viewport and background of one frame. As long as they stay the same, only changed objects change the picture.
/// </summary>
internal readonly record struct CameraView(Camera Camera, Matrix4x4 View, PixelArea Viewport, Colour? Background)
{
    /// <summary>Converts a point of the world to pixels from the lower left corner of the screen.</summary>
    public Vector2 ToPixel(Vector3 point)
    {
        var projected = Vector4.Transform(point, View);
        var share = (new Vector2(projected.X, projected.Y) / projected.W / 2) + new Vector2(0.5f);
        return new Vector2(Viewport.Left, Viewport.Top) + (share * new Vector2(Viewport.Width, Viewport.Height));
    }
}
