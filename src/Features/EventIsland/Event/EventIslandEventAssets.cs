using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.EventIsland;

/// <summary>Pictures and texts of an event island, from the asset pack of the event.</summary>
public sealed class EventIslandEventAssets(EventAssetReader reader) : IGameplayEventAssets
{
    public ILocalizedString Title { get; } = reader.Text("Title");

    /// <summary>{0} is the name of the event's currency.</summary>
    public HelpPanelAssets Panel01 { get; } = reader.Panel("Panel01", placeholders: 1);

    public HelpPanelAssets Panel02 { get; } = reader.Panel("Panel02");

    /// <summary>Text below the main reward.</summary>
    public ILocalizedString Panel03 { get; } = reader.Text("Panel03");

    public Sprite HUDImage { get; } = reader.Image("HUD");

    public RemoteCurrencySprites CraneCurrencySprites { get; } = reader.Currency(CurrencyType.EventIsland_Crane, withLocalizations: true, "Crane");

    public RemoteCurrencySprites Currency1CurrencySprites { get; } = reader.Currency(CurrencyType.EventIsland_Currency1, withLocalizations: true, "Currency1");

    /// <summary>In the notifications, {0} is the title of the event and {1} the number of hours.</summary>
    public ILocalizedString StartingNotificationTextFormat2 { get; } = reader.Text("StartingNotification", placeholders: 2);

    public ILocalizedString StartedNotificationTextFormat1 { get; } = reader.Text("StartedNotification", placeholders: 1);

    public ILocalizedString EndingNotification1TextFormat1 { get; } = reader.Text("EndingNotification1", placeholders: 1);

    public ILocalizedString EndingNotification2TextFormat2 { get; } = reader.Text("EndingNotification2", placeholders: 2);

    public ILocalizedString? OptionalProfitReadyNotificationTextFormat1 { get; } = reader.OptionalText("OptionalProfitReadyNotification", placeholders: 1);

    public ILocalizedString? OptionalCranesReadyNotificationTextFormat1 { get; } = reader.OptionalText("OptionalCranesReadyNotification", placeholders: 1);

    public ILocalizedString? OptionalEventSuccessBodyTextFormat1 { get; } = reader.OptionalText("OptionalEventSuccessBodyText", placeholders: 1);

    public Sprite? OptionalEventSuccessLargeImage { get; } = reader.OptionalImage("OptionalEventSuccessLargeImage");
}
