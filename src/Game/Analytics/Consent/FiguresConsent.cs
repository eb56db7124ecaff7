using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Analytics;

/// <summary>Asks once whether figures may go to the makers, where there is a server for them. Without one nobody is bothered.</summary>
public sealed class FiguresConsent(StorageDictionary storage, Core.Game game) : IGameFeature<FiguresConsent>
{
    public static string StorageKey => "FiguresConsent";

    public static FiguresConsent Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        // With the start of the game: later he has something in hand, and who is new here has enough to learn.
        if (Servers.Current.Analytics != "" && LichenAnalytics.HasConsent == null && game.TutorialIntermediary.InitialTutorialFinished)
            Ask();
    }

    public StorageDictionary Serialize() => storage;

    private void Ask() => game.PopupManager.RequestSinglePopup(new GenericPopupRequest("figures_consent")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("figures_consent_title"), Localization.Key("figures_consent_body"))
        .SetLeftButton(Localization.Key("dialog_confirm"), () => LichenAnalytics.Answer(isAllowed: true))
        .SetRightButton(Localization.Key("dialog_cancel"), () => LichenAnalytics.Answer(isAllowed: false)));
}
