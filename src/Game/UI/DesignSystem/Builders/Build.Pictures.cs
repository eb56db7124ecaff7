using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Build
{
    // Above this size icons use their large version, which has a thinner outline.
    private const float MaxNormalIconSize = 150;

    private static readonly SurfaceStyle SceneFrame = (in brush, area) =>
    {
        brush.Fill(area, 28, Colour.Hex(0x8DB9DC));
        brush.Fill(area.Grow(-1.5f), 27, Colour.White);
    };

    // A transparent pixel, because an image without a sprite would be a plain area of colour.
    private static readonly Sprite Transparent = new(Texture.FromPixels(1, 1, [0]));

    /// <summary>An icon. Leave the name empty if the view sets the sprite later.</summary>
    public static Image Icon(string name = "", float size = 56) =>
        Picture(name.Length == 0 ? null : GetIcon(name, size > MaxNormalIconSize), size, size);

    /// <summary>A picture that is scaled to fit into the given size.</summary>
    public static Image Picture(Sprite? sprite, float width, float height)
    {
        var picture = New("Picture").Add(new Image { Sprite = sprite ?? Transparent, KeepsAspect = true }).Wide(width).High(height);
        picture.Object.Rect.Size = new Vector2(width, height);
        return picture;
    }

    /// <summary>A picture of unknown size, such as a downloaded one. It is scaled down to fit if necessary, but never enlarged.</summary>
    public static Image Fitting(Sprite sprite, float maxWidth, float maxHeight)
    {
        var picture = New("Picture").Add(new Image { Sprite = sprite });
        picture.Object.Add(new ImageFitter(picture, maxWidth, maxHeight));
        return picture;
    }

    /// <summary>A scene in a white frame, which clips everything outside.</summary>
    public static Surface Scene(Component place)
    {
        place.Object.Add(new Mask { Radius = 25 });
        Placement.Of(place).IgnoresLayout = true;
        return Ground("Scene", SceneFrame).Lay(place, Insets.All(4));
    }

    /// <summary>The picture of a character, with a given height.</summary>
    public static Image Person(string name, float height)
    {
        var sprite = Resources.Pictures[name];
        return Picture(sprite, height * sprite.Size.X / sprite.Size.Y, height);
    }

    internal static Sprite GetIcon(string name, bool isLarge) =>
        Resources.Pictures[isLarge && Resources.Pictures.Contains($"icon-{name}-large") ? $"icon-{name}-large" : $"icon-{name}"];
}
