using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>The styles of the bars above and below the picture.</summary>
/// <param name="Picture">The icon beside the text in the lower bar; empty for none.</param>
internal sealed record CinematicBarSettings(SurfaceStyle Top, SurfaceStyle Bottom, string Picture);

/// <summary>The bars of all events. The inner border of a bar has a pattern that fits the event.</summary>
internal sealed class CinematicBarAssetCollection : AssetCollection<CinematicBarAssetCollection, CinematicHUDType, CinematicBarSettings>
{
    private const float Border = 14;

    protected override CinematicBarSettings? FindAsset(CinematicHUDType key) => key switch
    {
        CinematicHUDType.Default => new(Plain, Plain, ""),
        CinematicHUDType.CatchingCrooks => Create(0x14284F, Chequers, "minuteHand"),
        CinematicHUDType.TrafficTurmoil => Create(0x2C3648, Dashes, "glass"),
        CinematicHUDType.BurningBuilding => Create(0x6A1A1C, Stripes, "bucket"),
        _ => null,
    };

    private static CinematicBarSettings Create(uint colour, SurfaceStyle paintBorder, string picture) =>
        new(Bar(colour, isTop: true, paintBorder), Bar(colour, isTop: false, paintBorder), picture);

    private static void Plain(in ShapeBrush brush, Rect area) => brush.Fill(area, 0, Colour.Hex(0x0A1C44));

    private static SurfaceStyle Bar(uint colour, bool isTop, SurfaceStyle paintBorder) => (in brush, area) =>
    {
        brush.Fill(area, 0, Colour.Hex(colour));
        paintBorder(brush, area with { Y = isTop ? area.Y : area.Top - Border, Height = Border });
    };

    // Like on a police car.
    private static void Chequers(in ShapeBrush brush, Rect area)
    {
        const float Size = Border / 2;
        brush.Fill(area, 0, Colour.White);
        for (var column = 0; column * Size < area.Width; column++)
            brush.Fill(new Rect(area.X + (column * Size), area.Y + (column % 2 * Size), Size, Size), 0, Colour.Hex(0x2F6FD0));
    }

    // Like the dashed line in the middle of a street.
    private static void Dashes(in ShapeBrush brush, Rect area)
    {
        const float Length = 44, Distance = 74;
        for (var x = area.X; x < area.Right; x += Distance)
            brush.Fill(new Rect(x, area.Y + 4, Length, Border - 8), 0, Colour.White);
    }

    // Like on a fire engine.
    private static void Stripes(in ShapeBrush brush, Rect area)
    {
        const float Width = 18;
        brush.Fill(area, 0, Colour.Hex(0xE8342C));
        for (var x = area.X; x < area.Right; x += 2 * Width)
        {
            brush.Polygon(
                [new(x, area.Y), new(x + Border, area.Top), new(x + Border + Width, area.Top), new(x + Width, area.Y)], Colour.White, Colour.White);
        }
    }
}
