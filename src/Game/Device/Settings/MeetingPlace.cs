using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Device;

/// <summary>People of the islands on the shore, one of whom says something.</summary>
internal static class MeetingPlace
{
    private const float PersonHeight = 470;

    private static readonly (string Name, float X, float Down)[] People =
        [("marlo-sly", 0.93f, 130), ("juna-welcome", 0.56f, 150), ("hetty-proud", 0.75f, 100), ("dot-welcome", 0.13f, 90)];

    private static readonly SurfaceStyle Shore = (in brush, area) =>
    {
        const int Points = 41;
        brush.Fill(area, 0, Colour.Hex(0x6EC1F2), Colour.Hex(0xD4F3FF));
        brush.Fill(area with { Height = area.Height * 0.42f }, 0, Colour.Hex(0x6FD3EE), Colour.Hex(0x2E9BDC));
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var way = index / (Points - 1f);
            var (x, height) = (area.X + (area.Width * way), area.Height * (0.24f + (0.03f * MathF.Cos(way * 9))));
            (upper[index], lower[index]) = (new(x, area.Y + height), new(x, area.Y));
        }
        brush.Band(upper, lower, Colour.Hex(0xB4E25E), Colour.Hex(0x58A836));
    };

    public static Component Create(UIText words)
    {
        var shore = New("Shore").Add(new Surface(Shore));
        shore.With(Picture(Resources.Pictures["lighthouse"], 190, 290), 0.345f, 0.52f);
        foreach (var (name, x, down) in People)
            shore.Over(Person(name, PersonHeight), x, 1, 0, down);
        return Scene(shore.Over(Speech(Heading(words).Middle().Wrapped()).Wide(380), 0.25f, 0, 0, Near));
    }
}
