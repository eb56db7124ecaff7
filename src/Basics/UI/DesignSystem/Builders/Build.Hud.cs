namespace Harborside.Game.UI;

/// <summary>The parts of the HUD and other views over the island: dark, transparent backgrounds and round buttons.</summary>
public static partial class Build
{
    // Minimum widths in narrow windows, as shares of the normal width. Numbers in the thousands still fit.
    private const float NarrowLevel = 0.722f, NarrowStat = 0.724f, NarrowCounter = 0.8f;

    // Large amounts can get a smaller font than other texts, because a number that is cut off would be wrong.
    private const float MinAmountFontSize = 18;

    /// <summary>A counter for a currency, with its icon at the left end.</summary>
    /// <param name="width">The normal width.</param>
    /// <param name="getsMore">Whether to show a plus, because a click opens the shop for more.</param>
    public static IconLabel Counter(string icon, float width = 196, bool getsMore = true)
    {
        var glass = Ground("Counter", Surfaces.Glass);
        glass.CatchesPointer = true;
        var amount = Strong().White().AtEnd();
        amount.Format = amount.Format with { MinSize = MinAmountFontSize };
        var picture = Icon(icon, 74).Catching();
        glass.Lay(amount, new Insets(52, 2, 18, 0)).With(picture, 0, 0.5f, 12, -1);
        var plus = getsMore ? Plus(44) : null;
        if (plus != null)
            picture.With(plus, 0.17f, 0.76f);
        return glass.Object.Add(new IconLabel { Picture = picture, Words = amount, Plus = plus })
            .Wide(width).AtLeast(width * NarrowCounter).High(52);
    }

    /// <summary>A small counter for the currency of an event, which appears below the others.</summary>
    public static IconLabel SmallCounter()
    {
        var picture = Icon(size: 34);
        var amount = Text(default, new TextSize(20, true)).White();
        var plus = Plus(26).Centred();
        var glass = Ground("Counter", Surfaces.Tag);
        glass.CatchesPointer = true;
        glass.Object.Add(new PaddingBox(new Insets(6, 0, 6, 0)));
        Row(4, picture, amount, plus).Object.SetParent(glass.Object);
        return glass.Object.Add(new IconLabel { Picture = picture, Words = amount, Plus = plus }).High(36);
    }

    /// <summary>The player's level, with a progress bar to the next one.</summary>
    public static Gauge Level()
    {
        var number = Text(default, new TextSize(36, true)).Painted(TextStyleSettings.Outlined(Colour.White, Palette.StarBrown)).Middle();
        return new Gauge("Level", Icon("experience", 118).Catching(), Colour.Hex(0xFFB434), 40, 5, 38, number)
            .Wide(300).AtLeast(300 * NarrowLevel).High(52);
    }

    /// <summary>A progress bar for happiness, population or jobs.</summary>
    public static Gauge Stat(string icon, Tone tone) =>
        new Gauge("Stat", Icon(icon, 62).Catching(), Palette.Of(tone), 22, 6, 20).Wide(250).AtLeast(250 * NarrowStat).High(48);

    /// <summary>A round button with a caption below.</summary>
    public static Stack Captioned(QVBButton button, UIText name) =>
        Column(2, button, Text(name, new TextSize(20, true)).White().Middle()).ToEnd();

    private static Plate Plus(float size) =>
        New("Plus").Add(new Plate { Face = Palette.Of(Tone.Green), Radius = size / 3, CatchesPointer = true })
            .With(Icon("plus", size * 0.73f), 0.5f, 0.47f).Wide(size).High(size);

    /// <summary>A small label for the lower edge of a button, usually with the remaining time.</summary>
    public static IconLabel Tag(UIText text = default)
    {
        var words = Text(text, new TextSize(20, true)).White().Middle();
        return CreateLabel(Ground("Tag", Surfaces.Tag), words, null, words, new Insets(10, 0, 10, 0)).High(30);
    }

    /// <summary>A vertical bar for small buttons.</summary>
    public static PaddingBox Rail(params ReadOnlySpan<Component?> tools) =>
        Framed(Surfaces.Rail, Column(Tight, tools), new Insets(8, 10, 8, 10));

    /// <summary>A hint below something, with a tip that points up to it.</summary>
    /// <param name="tip">The horizontal position of the tip, from 0 to 1.</param>
    public static PaddingBox Hint(Component content, float tip = 0.5f) => Framed(Surfaces.HintAt(tip), content, new Insets(26, 22, 26, 22));

    /// <summary>A speech balloon, whose tail points to the speaker.</summary>
    public static PaddingBox Speech(Component content, bool isSpeakerLeft = true) =>
        Framed(Surfaces.SpeechFrom(isSpeakerLeft), content, new Insets(36, 28, 36, 28));

    // The picture is larger than the background, so it must be clickable itself.
    private static Image Catching(this Image picture)
    {
        picture.CatchesPointer = true;
        return picture;
    }
}
