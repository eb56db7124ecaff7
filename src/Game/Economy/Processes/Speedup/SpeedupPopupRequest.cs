using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Opens a popup that offers to shorten a process. The setters can be chained.</summary>
public sealed class SpeedupPopupRequest(IUpspeedableProcess process, string analyticsScreenName) : PopupRequest
{
    public IUpspeedableProcess UpspeedableProcess => process;

    public string AnalyticsScreenName => analyticsScreenName;

    public PopupHeaderStyleType PopupHeaderStyleType { get; private set; } = PopupHeaderStyleType.Square_White;

    public TextSettings? Title { get; private set; }

    public TextSettings? Subtitle { get; private set; }

    public ButtonSettings? CancelButton { get; private set; }

    /// <summary>What is being built or changed, with a small icon for what is being done.</summary>
    public IIconSettings? IconSettings { get; private set; }

    /// <summary>False when the process has ended.</summary>
    public override bool IsValid => process.KeepWaiting;

    public SpeedupPopupRequest SetHeader(PopupHeaderStyleType style)
    {
        PopupHeaderStyleType = style;
        return this;
    }

    public SpeedupPopupRequest SetTexts(ILocalizedString title, ILocalizedString? subtitle = null)
    {
        (Title, Subtitle) = (new TextSettings(title), subtitle == null ? null : new TextSettings(subtitle));
        return this;
    }

    /// <param name="upperText">Shown until the popup replaces it by the time left.</param>
    public SpeedupPopupRequest SetCancelButton(ILocalizedString text, ILocalizedString? upperText, Action? action, Sprite? icon)
    {
        CancelButton = new ButtonSettings(text, action, ButtonStyleType.RectangleLarge_Red, upperText, icon);
        return this;
    }

    public SpeedupPopupRequest SetIcon(Sprite largeIcon, Sprite? smallIcon, bool showBackground)
    {
        IconSettings = new ImageIconSettings(largeIcon, smallIcon, showBackground);
        return this;
    }

    public SpeedupPopupRequest SetIcon(IBuildingProperties properties, IBuildingImageData imageData, Sprite smallIcon)
    {
        IconSettings = new BuildingIconSettings(properties, imageData, smallIcon);
        return this;
    }
}
