using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Backend;

/// <summary>The scene in which the player chooses a town: two postcards on a line above the shore, each with a button below it.</summary>
internal static class SavePostcards
{
    private const float Height = 212;

    /// <summary>The position of each cloud as a fraction of the screen, and its size.</summary>
    private static readonly (float X, float Y, float Size)[] Clouds =
        [(0.05f, 0.06f, 300), (0.13f, 0.09f, 220), (0.09f, 0.02f, 260), (0.90f, 0.08f, 260), (0.97f, 0.05f, 340), (0.84f, 0.11f, 170)];

    private static readonly SurfaceStyle Rope = (in brush, area) =>
    {
        DrawRope(brush, area, 5, Colour.Hex(0x7A5230));
        DrawRope(brush, area, 2, Colour.Hex(0xF4D8A4));
    };

    private static readonly SurfaceStyle Shore = (in brush, area) =>
    {
        brush.Fill(area with { Height = area.Height - 70 }, 0, Colour.Hex(0x8CE0F8), Colour.Hex(0x2E9BDC));
        Hill(brush, area, 190, 26, 1.2f, Colour.Hex(0xC4EA6A), Colour.Hex(0x6CB83A));
        Hill(brush, area, 128, 20, 3.4f, Colour.Hex(0xA4DC50), Colour.Hex(0x3F9A3A));
    };

    public static CelebrationBackground Create(QVBText fact, (TownPostcard Card, QVBButton Keep) here, (TownPostcard Card, QVBButton Keep) there)
    {
        var stage = New("Line").Add(new Surface(Rope));
        AddCard(stage, 806, -0.5f, here);
        AddCard(stage, 1540, 0.4f, there);
        stage.Over(Banner("two_towns_title", Tone.Blue), 0.5f, 0, 0, 30);
        var front = EventScreenParts.Plane("Front")
            .Over(Person("dot-welcome", 740), 0, 1, -76, 0)
            .Over(EventScreenParts.Says(fact.Middle().Wrapped(), Body("two_towns_drawer").Quiet().Middle().Wrapped()).Wide(408), 0, 0, 24, 256);
        foreach (var (x, y, scale) in new[] { (470f, 1010f, 2.4f), (1176, 1030, 2.6f), (1876, 1016, 2.2f) })
        {
            front.Put("gorseBush-shadow", x, y, scale);
            front.Put("gorseBush", x, y, scale);
        }

        var sky = New("Morning").Add(new CelebrationBackground(Colour.Hex(0x9ADCFF), Colour.Hex(0x3F98E0), new(0.6f, 0.3f)));
        sky.Object.Rect.Fill();
        foreach (var (x, y, size) in Clouds)
        {
            var cloud = Picture(Resources.Pictures["effect-puff"], size, size);
            cloud.Colour = Colour.White.WithAlpha(0.75f);
            sky.With(cloud, x, y);
        }
        var rays = New("Rays").Add(new LightRays());
        rays.Turn();
        return sky.With(rays, 0.6f, 0.3f)
            .Over(New("Shore").Add(new Surface(Shore)).Wide(3600).High(360), 0.5f, 1)
            .Lay(EventScreenParts.Scene(stage, isCentred: true), default)
            .Lay(EventScreenParts.Scene(front), default);
    }

    private static void AddCard(Surface stage, float x, float turn, (TownPostcard Card, QVBButton Keep) town)
    {
        town.Card.Transform.Rotation = turn;
        var y = Height + 42 + (TownPostcard.Size.Y / 2);
        stage.With(town.Card, 0, 0, x, y);
        foreach (var side in new[] { -1, 1 })
        {
            var peg = Picture(Resources.Pictures["ui-peg"], 36, 90);
            var at = x + (side * 280);
            peg.Transform.Rotation = turn + (side * 3);
            stage.With(peg, 0, 0, at, GetRopeHeight(at) + 18);
        }
        stage.With(town.Keep.Wide(400).High(92), 0, 0, x, y + (TownPostcard.Size.Y / 2) + 44);
    }

    // The height of the rope, which sags in the middle.
    private static float GetRopeHeight(float x) => Height + (24 * MathF.Sin(MathF.PI * x / 1920));

    private static void DrawRope(in ShapeBrush brush, Rect area, float halfWidth, Colour colour)
    {
        const int Points = 60;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var x = -900 + (3720f * index / (Points - 1));
            var point = new Vector2(area.X + x, area.Top - GetRopeHeight(x));
            (upper[index], lower[index]) = (point + new Vector2(0, halfWidth), point - new Vector2(0, halfWidth));
        }
        brush.Band(upper, lower, colour, colour);
    }

    private static void Hill(in ShapeBrush brush, Rect area, float height, float amplitude, float phase, Colour top, Colour bottom)
    {
        const int Points = 61;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var index = 0; index < Points; index++)
        {
            var progress = index / (Points - 1f);
            var x = area.X + (area.Width * progress);
            (upper[index], lower[index]) = (new(x, area.Y + height + (amplitude * MathF.Sin((progress * 15) + phase))), new(x, area.Y));
        }
        brush.Band(upper, lower, top, bottom);
    }
}
