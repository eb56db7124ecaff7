namespace Harborside.Game.UI;

/// <summary>The parts of a header that keep their look when it gets another style.</summary>
public readonly record struct StyleOptions(
    bool IgnoreBackground, bool IgnoreTitleStyle = false, bool IgnoreSubTitleStyle = false, bool IgnoreCloseButtonPosition = false);

/// <summary>The header of a popup: the title on its ribbon, and below it an optional subtitle.</summary>
public sealed class PopupHeader : Component
{
    private readonly Ribbon _ribbon;

    internal PopupHeader(Ribbon ribbon, QVBText title)
    {
        (_ribbon, TitleText) = (ribbon, title);
        Lines = Build.Column(Build.Tight, SubtitleText);
        SetSubtitle(null);
    }

    /// <summary>The parts that keep their look whenever the header gets another style.</summary>
    public StyleOptions StyleOptions { get; set; }

    public QVBText TitleText { get; }

    public QVBText SubtitleText { get; } = Build.Strong().Middle().Wrapped();

    internal QVBButton? CloseButton { get; set; }

    /// <summary>What is between the ribbon and the content of the popup.</summary>
    internal Stack Lines { get; }

    public void SetTitle(ILocalizedString? text) => Show(TitleText, text);

    /// <summary>Shows a subtitle, or hides it if the text is null.</summary>
    public void SetSubtitle(ILocalizedString? text) => Show(SubtitleText, text);

    public void HideSubtitle() => SetSubtitle(null);

    public void ApplyStyle(PopupHeaderStyleType type) => ApplyStyle(PopupHeaderStyleSettingsAssetCollection.GetAsset(type));

    public void ApplyStyle(PopupHeaderStyleSettings settings) => ApplyStyle(settings, StyleOptions);

    public void ApplyStyle(PopupHeaderStyleSettings settings, StyleOptions options)
    {
        if (!options.IgnoreBackground)
            _ribbon.Tone = settings.Ribbon;
        if (!options.IgnoreTitleStyle)
            TitleText.ApplyStyle(settings.TitleTextStyleSettings);
        if (!options.IgnoreSubTitleStyle)
            SubtitleText.ApplyStyle(settings.SubtitleTextStyleSettings);
        if (!options.IgnoreCloseButtonPosition)
            CloseButton?.Transform.Shift = settings.CloseButtonOffset;
    }

    internal void ToggleGlow(bool isGlowing) => _ribbon.IsGlowing = isGlowing;

    private static void Show(QVBText label, ILocalizedString? text)
    {
        label.LocalizedString = text;
        label.Object.IsActive = text != null;
    }
}
