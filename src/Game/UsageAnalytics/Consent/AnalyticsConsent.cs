using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Asks the player once whether the game may send analytics, if there is a server for them.</summary>
public sealed class AnalyticsConsent(StorageDictionary storage, Game game) : IGameFeature<AnalyticsConsent>
{
    public static string StorageKey => "FiguresConsent";

    private static bool IsUnanswered => ServerAddresses.Current.Analytics != "" && LichenAnalytics.HasConsent == null;

    public static AnalyticsConsent Create(StorageDictionary node, Game game) => new(node, game);

    public void OnGameStarted()
    {
        // Only asks at the start of the game, because later the player is busy. New players aren't asked, because they have enough to
        // learn.
        if (!IsUnanswered || !game.TutorialIntermediary.InitialTutorialFinished)
            return;
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("figures_consent")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("figures_consent_title"), Localization.Key("figures_consent_body"))
            .SetLeftButton(Localization.Key("dialog_confirm"), () => LichenAnalytics.SetConsent(isAllowed: true))
            .SetRightButton(Localization.Key("dialog_cancel"), () => LichenAnalytics.SetConsent(isAllowed: false)));
    }

    public StorageDictionary Serialize() => storage;
}
