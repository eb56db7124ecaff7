namespace Harborside.Game.UI;

public static partial class Build
{
    // Fingers miss what is smaller.
    private const float Touchable = 60;

    /// <summary>Words on a plate. One green one a window: the thing that most players want.</summary>
    public static QVBButton Button(UIText text = default, Tone tone = Tone.Green, string? icon = null)
    {
        var label = Heading(text).Middle();
        if (icon == null)
            return Pressable(tone, label, 36, 76, [label]);
        var picture = Icon(icon, 48);
        return Pressable(tone, Row(Tight, picture, label), 36, 76, [label], [picture]);
    }

    /// <summary>A small one for the end of a row.</summary>
    public static QVBButton SmallButton(UIText text = default, Tone tone = Tone.Blue)
    {
        var label = Strong(text).Middle();
        return Pressable(tone, label, 22, 60, [label]);
    }

    /// <summary>Opens a page. While nobody has given it an address there is no button.</summary>
    public static QVBButton Link(UIText text, string address)
    {
        var button = SmallButton(text);
        button.Object.IsActive = address.Length > 0;
        button.Clicked += () => Application.Current.Desktop.Open(address);
        return button;
    }

    /// <summary>Nothing but a picture: side jobs beside the main thing.</summary>
    public static QVBButton IconButton(string icon, Tone tone = Tone.Blue, float size = 64)
    {
        var picture = Icon(icon, size * 0.66f);
        var button = Pressable(tone, picture, 0, size, icons: [picture]).Wide(size);
        if (size < Touchable)
            button.Object.Add(new DPTarget());
        return button;
    }

    /// <summary>One that can say that it is still at work.</summary>
    public static SpinnerButton SpinnerButton(UIText text = default, Tone tone = Tone.Green) => new(text, tone);

    public static QVBButton Close() => Disc("close", Tone.Red, 72, 46);

    /// <summary>One feature of the town, round, over the live picture.</summary>
    public static QVBButton RoundButton(string icon, Tone tone = Tone.Blue, float size = 92) => Disc(icon, tone, size, size * 0.74f);

    /// <summary>The body of every button around its content.</summary>
    /// <param name="padding">What a button would like to have at its sides; long words may use most of it.</param>
    public static QVBButton Pressable(
        Tone tone,
        Component content,
        float padding,
        float height,
        IReadOnlyList<QVBText>? texts = null,
        IReadOnlyList<Graphic>? icons = null,
        IReadOnlyList<QVBText>? notes = null)
    {
        var body = New("Button").Add(new Plate { CatchesPointer = true });
        body.Object.Add(new PaddingBox(new Insets(padding, ButtonGraphic.LipOf(height), padding, 0), MathF.Min(padding, 10)));
        content.Object.SetParent(body.Object);
        var button = body.Object.Add(new QVBButton(body)
        {
            Content = content,
            Texts = texts ?? [],
            Icons = icons ?? [],
            Notes = notes ?? [],
        });
        button.SetInteractableStyle(ButtonStyleSettings.Of(Palette.Of(tone)));
        return button.High(height).Centred();
    }

    private static QVBButton Disc(string icon, Tone tone, float size, float iconSize)
    {
        var picture = Icon(icon, iconSize);
        var button = Pressable(tone, picture, 0, size, icons: [picture]).Wide(size);
        ((Plate)button.ButtonImage).Radius = size / 2;
        return button;
    }
}
