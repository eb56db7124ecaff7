namespace Harborside.Game.UI;

/// <summary>What a window says about itself: its name on the ribbon, and perhaps a line below.</summary>
public sealed class PopupHeader : Component
{
    public required Ribbon Background { get; init; }

    public required QVBText TitleText { get; init; }

    public QVBText? SubtitleText { get; set; }

    public void SetTitle(ILocalizedString? text) => Set(TitleText, text);

    public void ApplyStyle(PopupHeaderStyleType type) => ApplyStyle(PopupHeaderStyleSettingsAssetCollection.GetAsset(type));

    public void ApplyStyle(PopupHeaderStyleSettings settings)
    {
        Background.Tone = settings.Ribbon;
        TitleText.ApplyStyle(settings.TitleTextStyleSettings);
        SubtitleText?.ApplyStyle(settings.SubtitleTextStyleSettings);
    }

    private static void Set(QVBText? label, ILocalizedString? text)
    {
        if (label == null)
            return;
        label.LocalizedString = text;
        label.Object.IsActive = text != null;
    }
}
