/*
 * Holds the pictures and texts of one presents event, filled in a single pass from a loaded asset.
 * TryLoadFromLoadedAsset reads the parts through one EventAssetReader, and TryFinish then gives
 * the verdict on the whole record. ConvertText is not read but composed, from a format and the
 * plural names of the two currencies.
 */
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

    /// <summary>{0} are the presents, {1} the tickets.</summary>
    public required ILocalizedString ConvertTextFormat { get; init; }

    /// <summary>
    /// Composed anew on each access. The plural names are taken as present because both currencies
    /// are read with localizations; without that option this would lose its ground. A format "{0}
    /// become {1}" with the names "parcels" and "coupons" gives "parcels become coupons".
    /// </summary>
    public ILocalizedString ConvertText =>
        Localization.Format(ConvertTextFormat, PresentCurrencySprites.NamePlural!, TicketCurrencySprites.NamePlural!);

    public required ILocalizedString StartingNotificationText { get; init; }

    public required ILocalizedString StartedNotificationText { get; init; }

    public required ILocalizedString EndingNotificationText { get; init; }

    public required HelpPanelAssets PanelOne { get; init; }

    /// <summary>
    /// The only panel read with two placeholders, so whoever shows it has two values to fill in.
    /// </summary>
    public required HelpPanelAssets PanelTwo { get; init; }

    public required HelpPanelAssets PanelThree { get; init; }

    /// <summary>
    /// The attributes promise assets with a true result and an error with a false one, so callers
    /// need to test only the result.
    /// </summary>
    public static bool TryLoadFromLoadedAsset(
        LoadedAsset asset, [NotNullWhen(true)] out PresentsEventAssets? assets, [NotNullWhen(false)] out string? error)
    {
        // The reader that reads the parts must also be the one that finishes, since it is asked
        // for the error. The record is built as an argument, so its reads are done before
        // TryFinish starts.
        var reader = new EventAssetReader(asset);
        return reader.TryFinish(
            new PresentsEventAssets
            {
                PresentCurrencySprites = reader.Currency(CurrencyType.Present, withLocalizations: true),
                TicketCurrencySprites = reader.Currency(CurrencyType.Ticket, withLocalizations: true),
                HUDImage = reader.Image("HUD"),
                BuildingIconImage = reader.Image("BuildingIcon"),
                TutorialCharacterImage = reader.Image("TutorialCharacter"),
                Title = reader.Text("Title"),
                ConvertTextFormat = reader.Text("Convert", placeholders: 2),
                StartingNotificationText = reader.Text("StartingNotification", placeholders: 2),
                StartedNotificationText = reader.Text("StartedNotification", placeholders: 2),
                EndingNotificationText = reader.Text("EndingNotification", placeholders: 2),
                PanelOne = reader.Panel("PanelOne"),
                PanelTwo = reader.Panel("PanelTwo", placeholders: 2),
                PanelThree = reader.Panel("PanelThree"),
            },
            out assets,
            out error);
    }
}
