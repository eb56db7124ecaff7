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

    private static bool IsOpen => Servers.Current.Analytics != "" && LichenAnalytics.HasConsent == null;

    public static FiguresConsent Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        // With the start of the game: later he has something in hand, and who is new here has enough to learn.
        if (IsOpen && game.TutorialIntermediary.InitialTutorialFinished)
            game.Get<Interruptions>().Await(TryAsk);
    }

    public StorageDictionary Serialize() => storage;

    // He may have answered in the settings by the time of his turn.
    private bool TryAsk()
    {
        if (!IsOpen)
            return false;
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("figures_consent")
            .SetDismissable(PopupDismissableType.None)
            .SetTexts(Localization.Key("figures_consent_title"), Localization.Key("figures_consent_body"))
            .SetLeftButton(Localization.Key("dialog_confirm"), () => LichenAnalytics.Answer(isAllowed: true))
            .SetRightButton(Localization.Key("dialog_cancel"), () => LichenAnalytics.Answer(isAllowed: false)));
        return true;
    }
}
