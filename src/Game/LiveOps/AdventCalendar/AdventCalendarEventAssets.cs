using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Core;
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
        assets = null;
        if (!asset.TryGetImage("HUD", out var hud, out error)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(asset, "Panel01", out var one, out error)
            || !HelpPanelAssets.TryLoadFromLoadedAsset(asset, "Panel02", out var two, out error)
            || !asset.TryGetText("Panel03", out var three, out _, out error)
            || !asset.TryGetText("Title", out var title, out _, out error)
            || !asset.TryGetText("Body", out var body, out _, out error)
            || !asset.TryGetText("NextGift", out var next, out _, out error)
            || !asset.TryGetText("ChooseGift", out var choose, out _, out error)
            || !asset.TryGetText("DailyNotification", 1, out var daily, out _, out error)
            || !asset.TryGetText("ForgotCollectNotification", 1, out var forgot, out _, out error)
            || !asset.TryGetText("LastDaysNotification", 1, out var last, out _, out error))
            return false;
        assets = new AdventCalendarEventAssets
        {
            HUDImage = hud,
            Panel01 = one,
            Panel02 = two,
            Panel03 = three,
            Title = title,
            Body = body,
            NextGift = next,
            ChooseGift = choose,
            DailyNotificationKey = daily,
            ForgotCollectNotificationKey = forgot,
            LastDaysNotificationKey = last,
        };
        return true;
    }
}
