using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// Gives an image the size of its picture, scaled down if it exceeds the maximum. It is never enlarged, because it would blur.
/// </summary>
public sealed class ImageFitter(Image image, float maxWidth, float maxHeight) : Component, ILayoutElement
{
    int ILayoutElement.LayoutPriority => 1;

    LayoutSize ILayoutElement.Width => new(Size.X, Size.X);

    LayoutSize ILayoutElement.Height => new(Size.Y, Size.Y);

    private Vector2 Size
    {
        get
        {
            var size = image.Sprite?.Size ?? Vector2.Zero;
            return size * Math.Min(1, Math.Min(maxWidth / Math.Max(1, size.X), maxHeight / Math.Max(1, size.Y)));
        }
    }
}
