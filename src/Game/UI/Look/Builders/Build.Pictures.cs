using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Build
{
    // Above this size an icon's normal rim looks like that of a sticker.
    private const float LargestIcon = 150;

    /// <summary>A picture of the icon family; nothing when a view will set it.</summary>
    public static Image Icon(string name = "", float size = 56) =>
        Picture(name.Length == 0 ? null : Gallery.Get(size > LargestIcon ? $"icon-{name}-large" : $"icon-{name}"), size, size);

    public static Image Picture(Sprite? sprite, float width, float height)
    {
        var picture = New("Picture").Add(new Image { Sprite = sprite, KeepsAspect = true }).Wide(width).High(height);
        picture.Object.Rect.Size = new Vector2(width, height);
        return picture;
    }
}
