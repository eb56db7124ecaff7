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

    private static readonly SurfaceStyle ShoreGround = (in brush, area) =>
    {
        const int Points = 41;
        brush.Fill(area, 0, Colour.Hex(0x6EC1F2), Colour.Hex(0xD4F3FF));
        brush.Fill(area with { Height = area.Height * 0.42f }, 0, Colour.Hex(0x6FD3EE), Colour.Hex(0x2E9BDC));
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var share = index / (Points - 1f);
            var (x, height) = (area.X + (area.Width * share), area.Height * (0.24f + (0.03f * MathF.Cos(share * 9))));
            (upper[index], lower[index]) = (new(x, area.Y + height), new(x, area.Y));
        }
        brush.Band(upper, lower, Colour.Hex(0xB4E25E), Colour.Hex(0x58A836));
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

    /// <summary>A shore with the sea behind it, on which a <see cref="Scene"/> can show characters.</summary>
    public static Placement Shore() => New("Shore").Add(new Placement()).Lay(New("Ground").Add(new Surface(ShoreGround)), default);

    /// <summary>The picture of a character, with a given height.</summary>
    public static Image Person(string name, float height)
    {
        var sprite = Resources.Pictures[name];
        return Picture(sprite, height * sprite.Size.X / sprite.Size.Y, height);
    }

    internal static Sprite GetIcon(string name, bool isLarge) =>
        Resources.Pictures[isLarge && Resources.Pictures.Contains($"icon-{name}-large") ? $"icon-{name}-large" : $"icon-{name}"];
}
