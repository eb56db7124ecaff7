using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Backend;

/// <summary>Shows a saved town as a postcard: on which device it is, its level, islands and population, and when it was saved.</summary>
internal sealed class TownPostcard : Component
{
    public static readonly Vector2 Size = new(688, 640);

    private static readonly Colour Ink = Colour.Hex(0x2F5EA8);

    private static readonly SurfaceStyle Paper = (in brush, area) =>
    {
        brush.Drop(area, 14, 22, 0.40f);
        brush.Fill(area, 14, Colour.White, Colour.Hex(0xFFF4DC));
    };

    /// <summary>The white frame of the picture.</summary>
    private static readonly SurfaceStyle Frame = (in brush, area) =>
    {
        var photograph = Rect.Between(new(area.X + 18, area.Top - 384), new(area.Right - 18, area.Top - 20));
        brush.Frame(photograph.Grow(5), 4, photograph, 6, Colour.White, Colour.Hex(0xFFFAF0));
    };

    private static readonly SurfaceStyle Label = (in brush, area) =>
    {
        brush.Drop(area, 16, 8, 0.35f);
        brush.Fill(area, 16, Colour.White, Colour.Hex(0xDCEFFC));
    };

    private static readonly SurfaceStyle Stamp = (in brush, area) =>
    {
        const int Holes = 9;
        brush.Drop(area, 3, 6, 0.35f);
        brush.Fill(area, 3, Colour.White);
        brush.Fill(area.Grow(-11), 3, Colour.Hex(0xBFEAFF), Colour.Hex(0x5CB8F0));
        for (var hole = 0; hole <= Holes; hole++)
        {
            var progress = area.Min + (area.Size * hole / Holes);
            ReadOnlySpan<Vector2> middles = [new(progress.X, area.Y), new(progress.X, area.Top), new(area.X, progress.Y), new(area.Right, progress.Y)];
            foreach (var middle in middles)
                brush.Fill(new Rect(middle.X - 4.5f, middle.Y - 4.5f, 9, 9), 4.5f, Colour.Hex(0xFFF7E6));
        }
    };

    private static readonly SurfaceStyle Postmark = (in brush, area) =>
    {
        brush.Outline(area, area.Width / 2, 5, Ink, Ink);
        brush.Outline(area.Grow(-9), (area.Width / 2) - 9, 2, Ink, Ink);
    };

    /// <summary>The wavy lines of the postmark.</summary>
    private static readonly SurfaceStyle Waves = (in brush, area) =>
    {
        const int Points = 25;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];
        for (var line = 0; line < 4; line++)
        {
            for (var index = 0; index < Points; index++)
            {
                var progress = index / (Points - 1f);
                var y = area.Y + (area.Height * (line + 0.5f) / 4) + (6 * MathF.Sin(progress * 14));
                var point = new Vector2(area.X + (area.Width * progress), y);
                (upper[index], lower[index]) = (point + new Vector2(0, 2), point - new Vector2(0, 2));
            }
            brush.Band(upper, lower, Ink.WithAlpha(0.8f), Ink.WithAlpha(0.8f));
        }
    };

    private readonly SavedTownPicture _photograph = new(new Vector2(652, 364));
    private readonly IconLabel _star = Star(size: 150);
    private readonly QVBText _islands = Strong(), _people = Strong(), _day = Strong().Ink(Ink).Middle().Wide(82), _time = Heading().Ink(Ink).Middle();

    // Marks the town that was played last.
    private readonly TextBadge _lastPlayed = Flag("two_towns_last_played");

    /// <param name="icon">The picture of the device.</param>
    /// <param name="stamp">The picture on the stamp.</param>
    public TownPostcard(string icon, UIText computer, string stamp)
    {
        var card = New("Postcard").Add(new Surface(Paper)).Wide(Size.X).High(Size.Y);
        Origin = Heading(computer).Ink(Palette.Navy);
        _lastPlayed.Transform.Scale = new Vector2(1.35f);
        _lastPlayed.Object.IsActive = false;
        card.With(_photograph, 0.5f, 0, 0, 202)
            .Lay(New("Frame").Add(new Surface(Frame)), default)
            .Over(Framed(Label, Row(Tight, Icon(icon, 60), Origin), new Insets(18, 0, 28, 0)).High(68), 0, 0, 34, 350)
            .With(_star, 0, 1, 94, -112)
            .Over(Row(Tight, Icon("globe", 56), _islands), 0, 1, 170, -114)
            .Over(Row(Tight, Icon("people", 56), _people), 0, 1, 170, -52)
            .With(_lastPlayed, 1, 0, -122, 376);

        var picture = New("Stamp").Add(new Surface(Stamp)).Wide(114).High(138);
        picture.With(Picture(Resources.Pictures[stamp], 88, 106), 0.5f, 0.5f);
        picture.Transform.Rotation = 3;
        var mark = New("Postmark").Add(new Surface(Postmark)).Wide(136).High(136);
        mark.With(_day, 0.5f, 0.36f).With(_time, 0.5f, 0.62f);
        mark.Transform.Rotation = 8;
        card.With(picture, 1, 1, -80, -116)
            .With(New("Waves").Add(new Surface(Waves)).Wide(118).High(72), 1, 1, -80, -116)
            .With(mark, 1, 1, -184, -104);
        card.Object.Add(this);
    }

    /// <summary>The text that names the device or the archive.</summary>
    public QVBText Origin { get; }

    public void Show(SavedTown town, bool isLast, IslandsManager islands)
    {
        _photograph.Show(town, islands.GetIsland(town.LargestIsland)?.IslandSetup.Key ?? "");
        _star.Words!.LocalizedString = Localization.Integer(town.Level);
        _islands.LocalizedString = Localization.Format(Localization.PluralKey("two_towns_islands", town.Islands), Localization.Integer(town.Islands));
        _people.LocalizedString = Localization.Format(Localization.PluralKey("two_towns_people", town.People), Localization.Integer(town.People));
        var time = town.SaveTime.ToLocalTime();
        (_day.LocalizedString, _time.LocalizedString) = (Localization.ShortDate(time), Localization.TimeOfDay(time));
        _lastPlayed.Object.IsActive = isLast;
    }
}
