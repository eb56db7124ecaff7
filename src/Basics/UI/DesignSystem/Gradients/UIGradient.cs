using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Applies a gradient of two colours to the <see cref="Graphic"/> of the same object.</summary>
public sealed class UIGradient(GradientDirection direction, FrameGradientSettings colours) : Component, IMeshModifier
{
    /// <summary>Replaces the colours.</summary>
    public void ApplyGradient(FrameGradientSettings gradient)
    {
        colours = gradient;
        Object.Get<Graphic>()?.Change();
    }

    void IMeshModifier.Modify(UIMesh mesh)
    {
        var vertices = mesh.Vertices;
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (ref readonly var vertex in vertices)
        {
            var place = new Vector2(vertex.Position.X, vertex.Position.Y);
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }
        var size = Vector2.Max(max - min, new Vector2(float.Epsilon));
        var isUpright = direction is GradientDirection.TopToBottom or GradientDirection.BottomToTop;
        var (low, high) = direction is GradientDirection.TopToBottom or GradientDirection.RightToLeft
            ? (colours.BottomColor, colours.TopColor)
            : (colours.TopColor, colours.BottomColor);
        foreach (ref var vertex in vertices)
        {
            var share = isUpright ? (vertex.Position.Y - min.Y) / size.Y : (vertex.Position.X - min.X) / size.X;
            vertex.Colour = Colour.Lerp(low, high, Math.Clamp(share + colours.ColorFadeOffset, 0, 1)).ToRgba();
        }
    }
}
