using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>How the calendar looks this year, and what it says.</summary>
public sealed record AdventCalendarEventAssets : IGameplayEventAssets
{
    public required Sprite HUDImage { get; init; }

    public required HelpPanelAssets Panel01 { get; init; }

    public required HelpPanelAssets Panel02 { get; init; }

    public required ILocalizedString Panel03 { get; init; }

    public required ILocalizedString Title { get; init; }

    public required ILocalizedString Body { get; init; }

    public required ILocalizedString NextGift { get; init; }

    public required ILocalizedString ChooseGift { get; init; }

    public required ILocalizedString DailyNotificationKey { get; init; }

    public required ILocalizedString ForgotCollectNotificationKey { get; init; }

    public required ILocalizedString LastDaysNotificationKey { get; init; }

    public static bool TryLoadFromLoadedAsset(
        LoadedAsset asset, [NotNullWhen(true)] out AdventCalendarEventAssets? assets, [NotNullWhen(false)] out string? error)
    {
        var reader = new EventAssetReader(asset);
        return reader.TryFinish(
            new AdventCalendarEventAssets
            {
                HUDImage = reader.Image("HUD"),
                Panel01 = reader.Panel("Panel01"),
                Panel02 = reader.Panel("Panel02"),
                Panel03 = reader.Text("Panel03"),
                Title = reader.Text("Title"),
                Body = reader.Text("Body"),
                NextGift = reader.Text("NextGift"),
                ChooseGift = reader.Text("ChooseGift"),
                DailyNotificationKey = reader.Text("DailyNotification", placeholders: 1),
                ForgotCollectNotificationKey = reader.Text("ForgotCollectNotification", placeholders: 1),
                LastDaysNotificationKey = reader.Text("LastDaysNotification", placeholders: 1),
            },
            out assets,
            out error);
    }
}
