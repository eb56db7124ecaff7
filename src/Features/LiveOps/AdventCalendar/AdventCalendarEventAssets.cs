using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Pictures and texts of the advent calendar, from the asset pack of the event.</summary>
public sealed class AdventCalendarEventAssets(EventAssetReader reader) : IGameplayEventAssets
{
    public Sprite HUDImage { get; } = reader.Image("HUD");

    public HelpPanelAssets Panel01 { get; } = reader.Panel("Panel01");

    public HelpPanelAssets Panel02 { get; } = reader.Panel("Panel02");

    public ILocalizedString Panel03 { get; } = reader.Text("Panel03");

    public ILocalizedString Title { get; } = reader.Text("Title");

    public ILocalizedString Body { get; } = reader.Text("Body");

    public ILocalizedString NextGift { get; } = reader.Text("NextGift");

    public ILocalizedString ChooseGift { get; } = reader.Text("ChooseGift");

    public TextStyleType PopupHeaderTextStyleType { get; } = reader.Style("Title");

    public TextStyleType PopupFooterTextStyleType { get; } = reader.Style("ChooseGift");

    /// <summary>The roof above the doors.</summary>
    public Sprite PopupHeader { get; } = reader.Image("PopupHeader");

    /// <summary>The ledge at the bottom of the wall.</summary>
    public Sprite PopupFooter { get; } = reader.Image("PopupFooter");

    public AdventCalendarEventPresentAssets BluePresent { get; } = new(reader, "Blue");

    public AdventCalendarEventPresentAssets GreenPresent { get; } = new(reader, "Green");

    public AdventCalendarEventPresentAssets RedPresent { get; } = new(reader, "Red");

    public AdventCalendarEventPresentAssets YellowPresent { get; } = new(reader, "Yellow");

    public ILocalizedString DailyNotificationKey { get; } = reader.Text("DailyNotification");

    public ILocalizedString ForgotCollectNotificationKey { get; } = reader.Text("ForgotCollectNotification");

    public ILocalizedString LastDaysNotificationKey { get; } = reader.Text("LastDaysNotification");
}
