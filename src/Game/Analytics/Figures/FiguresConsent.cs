using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Analytics;

/// <summary>Asks once whether figures may go to the makers, where there is a server for them. Without one nobody is bothered.</summary>
public sealed class FiguresConsent(StorageDictionary storage, Core.Game game) : IGameFeature<FiguresConsent>
{
    private LichenAnalytics? _analytics;

    public static string StorageKey => "FiguresConsent";

    public static FiguresConsent Create(StorageDictionary node, Core.Game game) => new(node, game);

    public void OnGameStarted()
    {
        if (Servers.Current.Analytics == "")
            return;
        if (LichenAnalytics.HasConsent == true)
            Answer(isAllowed: true);
        else if (LichenAnalytics.HasConsent == null)
            game.Get<QuietMoments>().Await(Ask, Occasion.Question);
    }

    /// <summary>The player can change his mind at any time.</summary>
    public void Answer(bool isAllowed)
    {
        LichenAnalytics.HasConsent = isAllowed;
        _analytics?.Release();
        _analytics = isAllowed ? new LichenAnalytics(Servers.Current.Analytics, game.GameRoutineRunner) : null;
    }

    public void Release() => _analytics?.Release();

    public StorageDictionary Serialize() => storage;

    private void Ask() => game.PopupManager.RequestSinglePopup(new GenericPopupRequest("figures_consent")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("figures_consent_title"), Localization.Key("figures_consent_body"))
        .SetLeftButton(Localization.Key("dialog_confirm"), () => Answer(isAllowed: true))
        .SetRightButton(Localization.Key("dialog_cancel"), () => Answer(isAllowed: false)));
}
