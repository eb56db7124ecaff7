using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// Makes an object that is turned by 90° cover its parent, by exchanging width and height. Its anchors must be those of <see cref="UIRect.Fill"/>.
/// </summary>
public sealed class RotatedRectTransformStretch : Component
{
    protected override void OnEnabled() => Stretch();

    protected override void OnSizeChanged() => Stretch();

    private void Stretch()
    {
        var size = Object.Parent!.Rect.Size;
        Object.Rect.SizeDelta = new Vector2(size.Y - size.X, size.X - size.Y);
    }
}
