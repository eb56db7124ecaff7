namespace Harborside.Game.UI;

public static partial class Build
{
    // Smaller buttons get a larger clickable area.
    private const float MinClickableSize = 60;

    // Keeps a button wider than high if its text is a single short word.
    private const float MinSmallButtonWidth = 96;

    /// <summary>A button with a text. Each popup has at most one green button, for the most common action.</summary>
    public static QVBButton Button(UIText text = default, Tone tone = Tone.Green, string? icon = null) =>
        Labelled(tone, Heading(text), 36, 76, icon);

    /// <summary>A small button with a text, for example for the end of a row.</summary>
    public static QVBButton SmallButton(UIText text = default, Tone tone = Tone.Blue, string? icon = null) =>
        Labelled(tone, Strong(text), 22, 60, icon).AtLeast(MinSmallButtonWidth);

    /// <summary>A button that opens a web page. It is hidden if the address is empty.</summary>
    public static QVBButton Link(UIText text, string address)
    {
        var button = SmallButton(text);
        button.Object.IsActive = address.Length > 0;
        button.Clicked += static () => AudioManager.PlayClip(Clip.ButtonClick);
        button.Clicked += () => Application.Current.Desktop.Open(address);
        return button;
    }

    /// <summary>A button with only an icon, for secondary actions.</summary>
    public static QVBButton IconButton(string icon, Tone tone = Tone.Blue, float size = 64)
    {
        var picture = Icon(icon, size * 0.66f);
        var button = Pressable(tone, picture, 0, size, icons: [picture]).Wide(size);
        if (size < MinClickableSize)
            button.Object.Add(new DPTarget());
        return button;
    }

    /// <summary>A button that can show a loading spinner.</summary>
    public static SpinnerButton SpinnerButton(UIText text = default, Tone tone = Tone.Green) => new(text, tone);

    public static QVBButton Close() => Disc("close", Tone.Red, 72, 46);

    /// <summary>A round button for the HUD.</summary>
    public static QVBButton RoundButton(string icon, Tone tone = Tone.Blue, float size = 92) => Disc(icon, tone, size, size * 0.74f);

    /// <summary>Creates a button around any content. All other buttons are built with it.</summary>
    /// <param name="tone">The colour.</param>
    /// <param name="padding">The preferred space at the sides. Long texts can use most of it.</param>
    /// <param name="texts">The texts that change their style with the state of the button.</param>
    /// <param name="icons">The icons that turn grey when the button is locked.</param>
    /// <param name="notes">Small texts without an outline.</param>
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

    private static QVBButton Labelled(Tone tone, QVBText label, float padding, float height, string? icon)
    {
        label.Middle();
        if (icon == null)
            return Pressable(tone, label, padding, height, [label]);
        var picture = Icon(icon, height * 0.63f);
        return Pressable(tone, Row(Tight, picture, label), padding, height, [label], [picture]);
    }

    private static QVBButton Disc(string icon, Tone tone, float size, float iconSize)
    {
        var picture = Icon(icon, iconSize);
        var button = Pressable(tone, picture, 0, size, icons: [picture]).Wide(size);
        ((Plate)button.ButtonImage).Radius = size / 2;
        return button;
    }
}
