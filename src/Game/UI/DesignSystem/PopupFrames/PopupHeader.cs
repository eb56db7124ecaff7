namespace Harborside.Game.UI;

/// <summary>The header of a popup: the title on its ribbon, and an optional subtitle.</summary>
public sealed class PopupHeader(Ribbon ribbon, QVBText title) : Component
{
    public QVBText TitleText => title;

    public QVBText? SubtitleText { get; set; }

    public void SetTitle(ILocalizedString? text)
    {
        title.LocalizedString = text;
        title.Object.IsActive = text != null;
    }

    public void ApplyStyle(PopupHeaderStyleType type) => ApplyStyle(PopupHeaderStyleSettingsAssetCollection.GetAsset(type));

    public void ApplyStyle(PopupHeaderStyleSettings settings)
    {
        ribbon.Tone = settings.Ribbon;
        title.ApplyStyle(settings.TitleTextStyleSettings);
        SubtitleText?.ApplyStyle(settings.SubtitleTextStyleSettings);
    }
}
