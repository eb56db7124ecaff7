using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>Opens a popup that offers to shorten a process. The setters can be chained.</summary>
public sealed class SpeedupPopupRequest(IUpspeedableProcess process, string analyticsScreenName)
    : PopupRequest(hiddenHudRegions: HUDRegionFlags.None)
{
    public IUpspeedableProcess UpspeedableProcess => process;

    public string AnalyticsScreenName => analyticsScreenName;

    public ILocalizedString? Title { get; private set; }

    public ILocalizedString? Subtitle { get; private set; }

    public ButtonSettings? CancelButton { get; private set; }

    /// <summary>The picture of the building, with a small icon for what is being done.</summary>
    public IIconSettings? IconSettings { get; private set; }

    /// <summary>False when the process has ended.</summary>
    public override bool IsValid => process.KeepWaiting;

    public SpeedupPopupRequest SetTexts(ILocalizedString title, ILocalizedString? subtitle = null)
    {
        (Title, Subtitle) = (title, subtitle);
        return this;
    }

    public SpeedupPopupRequest SetCancelButton(ILocalizedString text, string icon, Action? action = null)
    {
        CancelButton = new ButtonSettings(
            text, action, ButtonStyleType.RectangleLarge_Red, UpperText: null, Resources.Pictures[$"icon-{icon}"]);
        return this;
    }

    public SpeedupPopupRequest SetIcon(IBuildingProperties properties, IBuildingImageData imageData, string smallIcon)
    {
        IconSettings = new BuildingIconSettings(properties, imageData, Resources.Pictures[$"icon-{smallIcon}"]);
        return this;
    }
}
