using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>How a presents event looks this year, and what it calls things.</summary>
public sealed class PresentsEventAssets(EventAssetReader reader) : IGameplayEventAssets
{
    public RemoteCurrencySprites PresentCurrencySprites { get; } = reader.Currency(CurrencyType.Present, withLocalizations: true);

    public RemoteCurrencySprites TicketCurrencySprites { get; } = reader.Currency(CurrencyType.Ticket, withLocalizations: true);

    public Sprite HUDImage { get; } = reader.Image("HUD");

    /// <summary>Where presents are turned into tickets.</summary>
    public Sprite BuildingIconImage { get; } = reader.Image("BuildingIcon");

    public Sprite TutorialCharacterImage { get; } = reader.Image("TutorialCharacter");

    public ILocalizedString Title { get; } = reader.Text("Title");

    /// <summary>{0} are the presents, {1} the tickets.</summary>
    public ILocalizedString ConvertTextFormat { get; } = reader.Text("Convert", placeholders: 2);

    public ILocalizedString ConvertText =>
        Localization.Format(ConvertTextFormat, PresentCurrencySprites.NamePlural!, TicketCurrencySprites.NamePlural!);

    public ILocalizedString StartingNotificationText { get; } = reader.Text("StartingNotification", placeholders: 2);

    public ILocalizedString StartedNotificationText { get; } = reader.Text("StartedNotification", placeholders: 2);

    public ILocalizedString EndingNotificationText { get; } = reader.Text("EndingNotification", placeholders: 2);

    public HelpPanelAssets PanelOne { get; } = reader.Panel("PanelOne");

    public HelpPanelAssets PanelTwo { get; } = reader.Panel("PanelTwo", placeholders: 2);

    public HelpPanelAssets PanelThree { get; } = reader.Panel("PanelThree");
}
