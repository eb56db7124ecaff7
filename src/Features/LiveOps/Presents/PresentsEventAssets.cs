using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Pictures and texts of the presents event, from its asset pack.</summary>
public sealed class PresentsEventAssets(EventAssetReader reader) : IGameplayEventAssets
{
    public RemoteCurrencySprites PresentCurrencySprites { get; } = reader.Currency(CurrencyType.Present, withLocalizations: true);

    public RemoteCurrencySprites TicketCurrencySprites { get; } = reader.Currency(CurrencyType.Ticket, withLocalizations: true);

    public Sprite HUDImage { get; } = reader.Image("HUD");

    /// <summary>Icon on the buildings that convert presents into tickets.</summary>
    public Sprite BuildingIconImage { get; } = reader.Image("BuildingIcon");

    public Sprite TutorialCharacterImage { get; } = reader.Image("TutorialCharacter");

    public ILocalizedString Title { get; } = reader.Text("Title");

    /// <summary>Format with {0} for the name of the presents and {1} for that of the tickets.</summary>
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
