namespace Harborside.Game.UI;

/// <summary>What floats over the live town: dark glass and round buttons, never a sheet.</summary>
public static partial class Build
{
    // What each keeps of its width where the window is narrow, so that thousands can still be read.
    private const float NarrowLevel = 0.722f, NarrowStat = 0.724f, NarrowCounter = 0.8f;

    // Millions shrink more than words do: nobody knows what they are when they end in dots.
    private const float SmallestAmount = 18;

    /// <summary>What the player has of something, its picture over the left end.</summary>
    /// <param name="getsMore">Whether a plus on the picture says that a press brings more.</param>
    public static IconLabel Counter(string icon, float width = 196, bool getsMore = true)
    {
        var glass = Ground("Counter", Surfaces.Glass);
        glass.CatchesPointer = true;
        var amount = Strong().White().AtEnd();
        amount.Format = amount.Format with { MinSize = SmallestAmount };
        var picture = Icon(icon, 74).Catching();
        glass.Lay(amount, new Insets(52, 2, 18, 0)).With(picture, 0, 0.5f, 12, -1);
        var plus = getsMore ? New("Plus").Add(new Plate { Face = Palette.Of(Tone.Green), Radius = 14, CatchesPointer = true }) : null;
        if (plus != null)
            picture.With(plus.With(Icon("plus", 32), 0.5f, 0.47f).Wide(44).High(44), 0.17f, 0.76f);
        return glass.Object.Add(new IconLabel { Picture = picture, Words = amount, Plus = plus })
            .Wide(width).AtLeast(width * NarrowCounter).High(52);
    }

    /// <summary>The player's level, and how far the next one is.</summary>
    public static Gauge Level(float width = 300)
    {
        var number = Text(default, new TextSize(36, true)).Painted(TextStyleSettings.Outlined(Colour.White, Palette.StarBrown)).Middle();
        return new Gauge("Level", Icon("experience", 118).Catching(), Colour.Hex(0xFFB434), 40, 5, 38, number)
            .Wide(width).AtLeast(width * NarrowLevel).High(52);
    }

    /// <summary>Happiness, people, jobs.</summary>
    public static Gauge Stat(string icon, Tone tone, float width = 250) =>
        new Gauge("Stat", Icon(icon, 62).Catching(), Palette.Of(tone), 22, 6, 20).Wide(width).AtLeast(width * NarrowStat).High(48);

    /// <summary>A round button with its name below.</summary>
    public static Stack Captioned(QVBButton button, UIText name) =>
        Column(2, button, Text(name, new TextSize(20, true)).White().Middle()).ToEnd();

    /// <summary>Time that runs out, on the lower edge of a button.</summary>
    public static IconLabel Tag(UIText text = default)
    {
        var words = Text(text, new TextSize(20, true)).White().Middle();
        return Signed(Ground("Tag", Surfaces.Tag), words, null, words, new Insets(10, 0, 10, 0)).High(30);
    }

    /// <summary>Small switches in one rail.</summary>
    public static PaddingBox Rail(params ReadOnlySpan<Component?> tools) =>
        Framed(Surfaces.Rail, Column(Tight, tools), new Insets(8, 10, 8, 10));

    /// <summary>A note that hangs on something below its point.</summary>
    /// <param name="tip">Where the point is, as a share of the width.</param>
    public static PaddingBox Hint(Component content, float tip = 0.5f) => Framed(Surfaces.HintAt(tip), content, new Insets(26, 22, 26, 22));

    /// <summary>Somebody says something. The tail points to the speaker.</summary>
    public static PaddingBox Speech(Component content, bool isSpeakerLeft = true) =>
        Framed(Surfaces.SpeechFrom(isSpeakerLeft), content, new Insets(36, 28, 36, 28));

    // What stands out from the glass belongs to it, also for fingers.
    private static Image Catching(this Image picture)
    {
        picture.CatchesPointer = true;
        return picture;
    }
}
