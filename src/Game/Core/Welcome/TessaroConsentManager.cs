using System.Collections;
using Harborside.Game.Backend;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>
/// What the player must answer before the game contacts a server: whether they accept the terms of use of the servers' operator, again if their
/// address has changed, and whether the game may send analytics, if there is a server for them.
/// </summary>
/// <param name="terms">The address of the terms; empty if there are none.</param>
internal sealed class TessaroConsentManager(string terms)
{
    private const string AcceptedKey = "AcceptedTerms", AcceptedTimeKey = "AcceptedTermsTime";

    /// <summary>When the player accepted the terms, in seconds since 1970; 0 if unknown.</summary>
    public static int AcceptedTime => Application.Current.Preferences.GetInt(AcceptedTimeKey, 0);

    /// <summary>The next question; null if the player has answered all.</summary>
    public GenericPopupRequest? Question =>
        terms != "" && Application.Current.Preferences.GetString(AcceptedKey, "") != terms ? AskForTerms()
        : ServerAddresses.Current.Analytics != "" && LichenAnalytics.HasConsent == null ? AskForAnalytics()
        : null;

    /// <summary>Asks one question after the other, and waits for the answers.</summary>
    /// <param name="screen">The canvas on which the questions appear.</param>
    public IEnumerator RequestConsentRoutine(SceneObject screen)
    {
        if (Question == null)
            yield break;
        var popups = new WelcomeScenePopupManagerView(screen);
        while (Question is { } question)
        {
            popups.ShowGenericPopup(question);
            yield return new WaitUntil(() => !popups.GenericPopup.IsOpen);
        }
    }

    private GenericPopupRequest AskForTerms() => new GenericPopupRequest("terms_of_use")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("important"), Localization.Key("by_choosing_accept_tos_privacy"))
        .SetLeftButton(Localization.Key("social_option_accept"), () =>
        {
            Application.Current.Preferences.SetString(AcceptedKey, terms);
            Application.Current.Preferences.SetInt(AcceptedTimeKey, (int)new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds());
        })
        .SetRightButton(Localization.Key("welcome_terms"), () => Application.Current.Desktop.Open(terms));

    private static GenericPopupRequest AskForAnalytics() => new GenericPopupRequest("figures_consent")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("figures_consent_title"), Localization.Key("figures_consent_body"))
        .SetLeftButton(Localization.Key("dialog_confirm"), () => LichenAnalytics.SetConsent(isAllowed: true))
        .SetRightButton(Localization.Key("dialog_cancel"), () => LichenAnalytics.SetConsent(isAllowed: false));
}
