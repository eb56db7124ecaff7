namespace Harborside.Game.UI;

/// <summary>Methods to set the colour and alignment of a text in the same expression that creates it.</summary>
public static class TextStyling
{
    /// <summary>Sets a lighter colour for less important texts.</summary>
    public static QVBText Quiet(this QVBText label) => label.Ink(Palette.Quiet);

    public static QVBText Ink(this QVBText label, Colour colour) => label.Painted(TextStyleSettings.Plain(colour));

    /// <summary>Sets white with a dark outline, for texts on pictures and over the island.</summary>
    public static QVBText White(this QVBText label) => label.Painted(TextStyleSettings.Outlined(Colour.White, Palette.Outline));

    /// <summary>Sets white with an outline in a darker tone of the background.</summary>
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

    /// <summary>Aligns the text to the end of the line, for example numbers in a column.</summary>
    public static QVBText AtEnd(this QVBText label)
    {
        label.Format = label.Format with { Anchor = TextAnchor.MiddleRight };
        return label;
    }

    /// <summary>Wraps the text into lines of similar length.</summary>
    public static QVBText Wrapped(this QVBText label)
    {
        label.Format = label.Format with { IsWrapped = true, BalancesLines = true, HasEllipsis = false, MinSize = 0 };
        return label;
    }

    /// <summary>Strikes the text through, for old prices.</summary>
    public static QVBText Struck(this QVBText label)
    {
        var strike = new SceneObject("StrikethroughLine", new UIRect(), label.Object).Add(new StrikethroughLine());
        strike.Object.Rect.Fill();
        return label;
    }
}
