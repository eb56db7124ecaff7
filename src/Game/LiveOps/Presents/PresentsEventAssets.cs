using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>How a presents event looks this year, and what it calls things.</summary>
public sealed record PresentsEventAssets : IGameplayEventAssets
{
    public required RemoteCurrencySprites PresentCurrencySprites { get; init; }

    public required RemoteCurrencySprites TicketCurrencySprites { get; init; }

    public required Sprite HUDImage { get; init; }

    /// <summary>Where presents are turned into tickets.</summary>
    public required Sprite BuildingIconImage { get; init; }

    public required Sprite TutorialCharacterImage { get; init; }

    public required ILocalizedString Title { get; init; }

    public required ILocalizedString ConvertText { get; init; }

    public required ILocalizedString StartingNotificationText { get; init; }

    public required ILocalizedString StartedNotificationText { get; init; }

    public required ILocalizedString EndingNotificationText { get; init; }

    public required HelpPanelAssets PanelOne { get; init; }

    public required HelpPanelAssets PanelTwo { get; init; }

    public required HelpPanelAssets PanelThree { get; init; }

    public static bool TryLoadFromLoadedAsset(
        LoadedAsset asset, [NotNullWhen(true)] out PresentsEventAssets? assets, [NotNullWhen(false)] out string? error)
    {
        assets = null;
        if (!RemoteCurrencySprites.TryCreateFromLoadedAsset(CurrencyType.Present, asset, withLocalizations: true, out var present, out error)
            || !RemoteCurrencySprites.TryCreateFromLoadedAsset(CurrencyType.Ticket, asset, withLocalizations: true, out var ticket, out error)
            || !asset.TryGetImage("HUD", out var hud, out error)
            || !asset.TryGetImage("BuildingIcon", out var building, out error)
            || !asset.TryGetImage("TutorialCharacter", out var character, out error)
            || !asset.TryGetText("Title", out var title, out _, out error)
            || !asset.TryGetText("Convert", 2, out var convert, out _, out error)
            || !asset.TryGetText("StartingNotification", 2, out var starting, out _, out error)
            || !asset.TryGetText("StartedNotification", 2, out var started, out _, out error)
            || !asset.TryGetText("EndingNotification", 2, out var ending, out _, out error)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(asset, "PanelOne", out var one, out error)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(asset, "PanelTwo", out var two, out error, expectedPlaceholders: 2)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(asset, "PanelThree", out var three, out error))
            return false;
        assets = new PresentsEventAssets
        {
            PresentCurrencySprites = present,
            TicketCurrencySprites = ticket,
            HUDImage = hud,
            BuildingIconImage = building,
            TutorialCharacterImage = character,
            Title = title,
            ConvertText = Localization.Format(convert, present.NamePlural!, ticket.NamePlural!),
            StartingNotificationText = starting,
            StartedNotificationText = started,
            EndingNotificationText = ending,
            PanelOne = one,
            PanelTwo = two,
            PanelThree = three,
        };
        return true;
    }
}
