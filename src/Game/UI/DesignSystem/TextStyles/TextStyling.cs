namespace Harborside.Game.UI;

/// <summary>Words that follow a text where it is composed: its colour and where its lines stand.</summary>
public static class TextStyling
{
    /// <summary>A lighter brown for what may be skipped.</summary>
    public static QVBText Quiet(this QVBText label) => label.Ink(Palette.Quiet);

    public static QVBText Ink(this QVBText label, Colour colour) => label.Painted(TextStyleSettings.Plain(colour));

    /// <summary>White with an outline, for pictures and the live town.</summary>
    public static QVBText White(this QVBText label) => label.Painted(TextStyleSettings.Outlined(Colour.White, Palette.Outline));

    /// <summary>White with an outline in the deep tone of its ground.</summary>
    public static QVBText White(this QVBText label, Tone ground) => label.Painted(TextStyleSettings.OnColour(Palette.Of(ground)));

    public static QVBText Painted(this QVBText label, TextStyleSettings style)
    {
        label.ApplyStyle(style);
        return label;
    }

    public static QVBText Middle(this QVBText label)
    {
        label.Format = label.Format with { Anchor = TextAnchor.MiddleCenter };
        return label;
    }

    /// <summary>At the end of the line: numbers of a column stand below each other.</summary>
    public static QVBText AtEnd(this QVBText label)
    {
        label.Format = label.Format with { Anchor = TextAnchor.MiddleRight };
        return label;
    }

    /// <summary>Goes on in even lines where one is too short.</summary>
    public static QVBText Wrapped(this QVBText label)
    {
        label.Format = label.Format with { IsWrapped = true, BalancesLines = true, HasEllipsis = false, MinSize = 0 };
        return label;
    }

    /// <summary>The price before.</summary>
    public static QVBText Struck(this QVBText label)
    {
        var strike = new SceneObject("StrikethroughLine", new UIRect(), label.Object).Add(new StrikethroughLine());
        strike.Object.Rect.Fill();
        return label;
    }
}
