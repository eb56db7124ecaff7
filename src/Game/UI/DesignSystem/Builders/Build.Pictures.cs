using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Build
{
    // Above this size an icon's normal rim looks like that of a sticker.
    private const float LargestIcon = 150;

    private static readonly SurfaceStyle SceneFrame = (in brush, area) =>
    {
        brush.Fill(area, 28, Colour.Hex(0x8DB9DC));
        brush.Fill(area.Grow(-1.5f), 27, Colour.White);
    };

    // An image without a sprite is an area of plain colour.
    private static readonly Sprite Nothing = new(Texture.FromPixels(1, 1, [0]));

    /// <summary>A picture of the icon family; nothing when a view will set it.</summary>
    public static Image Icon(string name = "", float size = 56) =>
        Picture(name.Length == 0 ? null : GetIcon(name, size > LargestIcon), size, size);

    /// <summary>Any picture, as large as it fits.</summary>
    public static Image Picture(Sprite? sprite, float width, float height)
    {
        var picture = New("Picture").Add(new Image { Sprite = sprite ?? Nothing, KeepsAspect = true }).Wide(width).High(height);
        picture.Object.Rect.Size = new Vector2(width, height);
        return picture;
    }

    /// <summary>A picture from elsewhere, whose size nobody knows: at most as large as a box, and never enlarged.</summary>
    public static Image Fitting(Sprite sprite, float maxWidth, float maxHeight)
    {
        var picture = New("Picture").Add(new Image { Sprite = sprite });
        picture.Object.Add(new ImageFitter(picture, maxWidth, maxHeight));
        return picture;
    }

    /// <summary>A place that is seen through a white frame, which cuts off what reaches beyond.</summary>
    public static Surface Scene(Component place)
    {
        place.Object.Add(new Mask { Radius = 25 });
        Placement.Of(place).IgnoresLayout = true;
        return Ground("Scene", SceneFrame).Lay(place, Insets.All(4));
    }

    /// <summary>Somebody who speaks or celebrates, standing on the lower edge of the screen.</summary>
    public static Image Person(string name, float height)
    {
        var sprite = Resources.Pictures[name];
        return Picture(sprite, height * sprite.Size.X / sprite.Size.Y, height);
    }

    internal static Sprite GetIcon(string name, bool isLarge) =>
        Resources.Pictures[isLarge && Resources.Pictures.Contains($"icon-{name}-large") ? $"icon-{name}-large" : $"icon-{name}"];
}
