namespace Harborside.Game.UI;

/// <summary>
/// The label of every view. It is given a text object, translates it at once, and again when the player chooses another language.
/// Its format is written for languages that run from left to right; for the others it is mirrored.
/// </summary>
public sealed class QVBText : Label, ICultureListener
{
    private static readonly IReadOnlyList<float> ValidFontSizes = [120, 72, 60, 48, 40, 36, 30, 24, 20, 18];

    private (TextPaint Look, FontWeight Weight)? _own;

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

    /// <summary>Whether the text changes sides with the direction of reading.</summary>
    public bool AdjustAlignment { get; init; } = true;

    protected override TextFormat ActualFormat
    {
        get
        {
            var isRightToLeft = Localization.CurrentCulture.IsRightToLeft;
            var anchor = isRightToLeft && AdjustAlignment ? HorizontallySwapTextAnchor(Format.Anchor) : Format.Anchor;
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

    /// <summary>Shows a text with its style; a label without one hides itself.</summary>
    public void ApplySettings(TextSettings? settings)
    {
        Object.IsActive = !Localization.IsNullOrEmpty(settings?.Text);
        if (!Object.IsActive)
            return;
        LocalizedString = settings!.Text;
        ApplyStyle(settings.TextStyleType);
    }

    /// <summary><see cref="TextStyleType.None"/> brings back what it had before the first one.</summary>
    public void ApplyStyle(TextStyleType type)
    {
        if (type != TextStyleType.None)
        {
            _own ??= (Look, Format.Weight);
            ApplyStyle(TextStyleAssetCollection.GetAsset(type));
        }
        else if (_own is var (look, weight))
        {
            (Look, Format) = (look, Format with { Weight = weight });
        }
    }

    /// <summary>Outlines need heavy letters.</summary>
    public void ApplyStyle(TextStyleSettings style)
    {
        Look = style.Look;
        if (style.Look.OutlineWidth > 0)
            Format = Format with { Weight = FontWeight.Black };
    }

    /// <param name="size">0 keeps the size.</param>
    public void ApplyFontSize(int size)
    {
        if (size != 0)
            Format = Format with { Size = size };
    }

    void ICultureListener.OnCultureChanged()
    {
        // What the player wrote himself stays.
        if (LocalizedString != null)
            ApplyLocalizedText();
        Change();
    }
}
