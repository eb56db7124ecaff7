using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Device;

/// <summary>Creates the picture on the community page of the settings: characters on a shore, one of whom speaks.</summary>
internal static class CommunityPicture
{
    private const float PersonHeight = 410, Width = 400;

    // The last character speaks.
    private static readonly (string Name, float X)[] People =
        [("juna-welcome", 0.27f), ("suvi-laugh", 0.75f), ("hetty-proud", 0.51f), ("marlo-sly", 1), ("dot-welcome", 0)];

    private static readonly SurfaceStyle Shore = (in brush, area) =>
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

    public static Component Create(UIText words)
    {
        var shore = New("Shore").Add(new Placement()).Lay(New("Ground").Add(new Surface(Shore)), default);
        shore.With(Picture(Resources.Pictures["lighthouse"], 150, 230), 0.87f, 0.3f);
        foreach (var (name, x) in People)
            shore.Over(Person(name, PersonHeight), x, 1);
        var speech = Framed(Surfaces.SpeechFromBelow, Strong(words).Middle().Wrapped(), new Insets(Far, Near, Far, Near)).Wide(Width);
        return Scene(shore.Over(speech, 0, 0, Far, Near)).Align(UI.CrossAlignment.Fill);
    }
}
