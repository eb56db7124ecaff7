using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Shop;

/// <summary>Creates the landscape in which the buildings of a pack are shown.</summary>
public static class BuildingPackScene
{
    private const float TreeHeight = 190;

    /// <param name="content">The component in front of the landscape.</param>
    public static Component Create(BuildingPackColorSchemeSettings place, Component content)
    {
        var view = Build.New("Scene").Add(new Placement());
        view.Lay(Build.New("Ground").Add(new Surface((in brush, area) => Paint(in brush, area, place))), default);
        for (var index = 0; index < place.Scenery.Count; index++)
        {
            var (picture, x) = (Resources.Pictures[place.Scenery[index]], (index + 0.5f) / place.Scenery.Count);
            var size = picture.Size * (TreeHeight / picture.Size.Y);
            view.With(Build.Picture(picture, size.X, size.Y), x, 0.30f + (0.06f * (index % 3)));
        }
        if (place.IsSnowing)
            view.With(EventScreenParts.Snowfall(), 0.5f, 0);
        var frame = Build.Scene(view);
        frame.Object.Add(new PaddingBox(new Insets(24, 40, 24, 30)));
        content.Object.SetParent(frame.Object);
        return frame;
    }

    private static void Paint(in ShapeBrush brush, Rect area, BuildingPackColorSchemeSettings place)
    {
        const int Points = 33;
        brush.Fill(area, 0, place.Sky, place.Horizon);
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var share = index / (Points - 1f);
            var height = area.Height * (0.62f + (0.03f * MathF.Cos(share * 17)) + (0.02f * MathF.Cos((share * 37) + 1)));
            var x = area.X + (area.Width * share);
            (upper[index], lower[index]) = (new(x, area.Y + height), new(x, area.Y));
        }
        brush.Band(upper, lower, place.Ground, place.Shade);
    }
}
