namespace Harborside.Game.UI;

/// <summary>
/// The label of all views. It translates its localized string, and does so again when the player changes the language. Its alignment is
/// mirrored in right-to-left languages.
/// </summary>
public sealed class QVBText : Label, ICultureListener
{
    private static readonly IReadOnlyList<float> ValidFontSizes =
        [.. Enum.GetValues<FontSize>().Where(size => size != FontSize.None).Select(size => (float)size).OrderDescending()];

    private (TextPaint Look, FontWeight Weight)? _originalStyle;

    public ILocalizedString? LocalizedString
    {
        get;
        set
        {
            field = value;
            ApplyLocalizedText();
        }
    }

    public bool ToUpper { get; init; }

    /// <summary>Whether left and right alignment are swapped in right-to-left languages.</summary>
    public bool AdjustAlignment { get; init; } = true;

    /// <summary>Whether the label keeps its transparency when a style sets its colour.</summary>
    public bool OverrideTextAlpha { get; init; }

    /// <summary>The alignment in left-to-right languages.</summary>
    public TextAnchor OriginalAlignment => Format.Anchor;

    protected override TextFormat ActualFormat
    {
        get
        {
            var isRightToLeft = Localization.CurrentCulture.IsRightToLeft;
            var anchor = isRightToLeft && AdjustAlignment ? HorizontallySwapTextAnchor(OriginalAlignment) : OriginalAlignment;
            return Format with { Anchor = anchor, IsRightToLeft = isRightToLeft, Sizes = ValidFontSizes };
        }
    }

    public static TextAnchor HorizontallySwapTextAnchor(TextAnchor anchor) => anchor switch
    {
        TextAnchor.UpperLeft => TextAnchor.UpperRight,
        TextAnchor.UpperRight => TextAnchor.UpperLeft,
        TextAnchor.MiddleLeft => TextAnchor.MiddleRight,
        TextAnchor.MiddleRight => TextAnchor.MiddleLeft,
        TextAnchor.LowerLeft => TextAnchor.LowerRight,
        TextAnchor.LowerRight => TextAnchor.LowerLeft,
        _ => anchor,
    };

    public void ApplyLocalizedText()
    {
        var text = ToUpper && LocalizedString != null ? Localization.ToUpper(LocalizedString) : LocalizedString;
        Text = text?.Translate() ?? "";
    }

    /// <summary>Shows a text with its style, or hides the label if there is no text.</summary>
    public void ApplySettings(TextSettings? settings)
    {
        Object.IsActive = !Localization.IsNullOrEmpty(settings?.Text);
        if (!Object.IsActive)
            return;
        LocalizedString = settings!.Text;
        ApplyStyle(settings.TextStyleType);
    }

    /// <summary>Applies a style. <see cref="TextStyleType.None"/> restores the original one.</summary>
    public void ApplyStyle(TextStyleType type)
    {
        if (type != TextStyleType.None)
        {
            _originalStyle ??= (Look, Format.Weight);
            ApplyStyle(TextStyleAssetCollection.GetAsset(type));
        }
        else if (_originalStyle is var (look, weight))
        {
            (Look, Format) = (look, Format with { Weight = weight });
        }
    }

    /// <summary>Applies a style. Texts with an outline also get a heavier font weight.</summary>
    public void ApplyStyle(TextStyleSettings style)
    {
        Look = OverrideTextAlpha ? style.Look with { Colour = style.Look.Colour.WithAlpha(Look.Colour.A) } : style.Look;
        if (style.Look.OutlineWidth > 0)
            Format = Format with { Weight = FontWeight.Black };
    }

    /// <param name="size">The size, or 0 to keep the present one.</param>
    public void ApplyFontSize(int size)
    {
        if (size != 0)
            Format = Format with { Size = size };
    }

    void ICultureListener.OnCultureChanged()
    {
        // Labels without a localized string, such as those of text fields, keep their text.
        if (LocalizedString != null)
            ApplyLocalizedText();
        Change();
    }
}
