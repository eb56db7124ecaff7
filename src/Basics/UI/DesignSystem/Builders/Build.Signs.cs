namespace Harborside.Game.UI;

public static partial class Build
{
    internal static readonly TextSize SignSize = new(24, true);

    /// <summary>A red badge for the number of waiting things. Without a text it shows an exclamation mark.</summary>
    public static BadgeView Badge(UIText text = default) =>
        new BadgeView(text.IsEmpty ? UIText.Literal("!") : text).High(38).AtLeast(38).Centred();

    /// <summary>A small, tilted label for the corner of a card, such as "new".</summary>
    public static TextBadge Flag(UIText text = default, Tone tone = Tone.Gold)
    {
        var words = Text(text, new TextSize(20, true)).White(tone).Middle();
        var plate = New("Flag").Add(new Plate { Face = Palette.Of(tone), Radius = 9 });
        plate.Transform.Rotation = 7;
        return CreateBadge(plate, words, new Insets(14, 4, 14, 0)).High(38);
    }

    /// <summary>A star-shaped badge for discounts and multipliers.</summary>
    public static TextBadge Burst(UIText text = default, float size = 92)
    {
        var words = Text(text, new TextSize(size * 0.27f, true)).White(Tone.Red).Middle();
        var star = New("Burst").Add(new Image { Sprite = Resources.Pictures["ui-burst"] });
        star.Transform.Rotation = 9;
        return CreateBadge(star, words, default).Wide(size).High(size);
    }

    /// <summary>A pill with an icon and a number, for example what a building gives.</summary>
    public static IconLabel Chip(string icon = "", UIText text = default)
    {
        var (picture, words) = (Icon(icon, 36), Text(text, SignSize).Ink(Palette.Navy));
        return CreateLabel(Ground("Chip", Surfaces.Chip), Row(4, picture, words), picture, words, new Insets(8, 0, 10, 0)).High(38);
    }

    /// <summary>A label with a clock for the remaining time. In the last hour it is red.</summary>
    public static IconLabel Timer(UIText text = default, bool isLastHour = false)
    {
        var (picture, words) = (Icon("clock", 32), Text(text, SignSize));
        words.Painted(TextStyleSettings.Outlined(Colour.White, isLastHour ? Colour.Hex(0x7A1014) : Palette.Outline));
        var ground = Ground("Timer", isLastHour ? Surfaces.LastHour : Surfaces.Time);
        return CreateLabel(ground, Row(6, picture, words), picture, words, new Insets(10, 0, 14, 0)).High(40);
    }

    /// <summary>A <see cref="Timer"/> that counts down.</summary>
    public static DateTimeTimerView Countdown()
    {
        var timer = Timer();
        return timer.Object.Add(new DateTimeTimerView(timer.Words!));
    }

    /// <summary>A reward: a large icon with the amount at its lower edge.</summary>
    public static IconLabel Reward(string icon = "", UIText amount = default, float size = 96)
    {
        var words = Text(amount, new TextSize(size * 0.31f, true)).White().Middle();
        var picture = Icon(icon, size).With(words, 0.5f, 0.90f);
        picture.Object.Add(new ChildSizeLayoutElement());
        return picture.Object.Add(new IconLabel { Picture = picture, Words = words });
    }

    /// <summary>The level of a player, in a star.</summary>
    public static IconLabel Star(UIText level = default, float size = 68)
    {
        var style = TextStyleSettings.Outlined(Colour.White, Palette.StarBrown);
        var words = Text(level, new TextSize(size * 0.38f, true)).Painted(style).Middle();
        var picture = Icon("experience", size).With(words, 0.5f, 0.53f);
        return picture.Object.Add(new IconLabel { Picture = picture, Words = words });
    }

    /// <summary>A row of stars, of which the first are filled, for example for the level of a building.</summary>
    public static StarRow Stars(int won = 0, int of = 3, float size = 52)
    {
        var stars = new StarRow(of, size);
        stars.Show(won);
        return stars;
    }

    /// <summary>A loading spinner. It appears only after half a second.</summary>
    public static Spinner Spinner(float size = 62) => New("Spinner").Add(new Spinner()).Wide(size).High(size);

    /// <summary>A progress bar with a text.</summary>
    public static ProgressBarWithText Progress(ProgressBarType type = ProgressBarType.Default_Green, float height = 34) =>
        new ProgressBarWithText(type, new TextSize(MathF.Min(24, height * 0.8f), true)).High(height).Align(UI.CrossAlignment.Fill);

    /// <summary>A progress bar without a text.</summary>
    public static ProgressBar Share(ProgressBarType type = ProgressBarType.Default_Green, float height = 34) =>
        new ProgressBar(type).High(height).Align(UI.CrossAlignment.Fill);

    private static TextBadge CreateBadge(Component ground, QVBText words, Insets padding)
    {
        ground.Object.Add(new PaddingBox(padding));
        words.Object.SetParent(ground.Object);
        return new TextBadge(ground, words).Centred();
    }

    private static IconLabel CreateLabel(Component ground, Component content, Image? picture, QVBText words, Insets padding)
    {
        ground.Object.Add(new PaddingBox(padding));
        content.Object.SetParent(ground.Object);
        return ground.Object.Add(new IconLabel { Picture = picture, Words = words }).Centred();
    }

    internal static Surface Ground(string name, SurfaceStyle style) => New(name).Add(new Surface(style));
}
