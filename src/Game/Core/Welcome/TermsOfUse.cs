using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Core;

/// <summary>
/// The terms of use of the servers' operator. The player must accept them before the game contacts a server, and again if their address has changed.
/// </summary>
/// <param name="address">The address of the terms; empty if there are none.</param>
internal sealed class TermsOfUse(string address)
{
    private const string AcceptedKey = "AcceptedTerms", AcceptedTimeKey = "AcceptedTermsTime";

    /// <summary>When the player accepted the terms, in seconds since 1970; 0 if unknown.</summary>
    public static int AcceptedTime => Application.Current.Preferences.GetInt(AcceptedTimeKey, 0);

    public bool IsAccepted => address == "" || Application.Current.Preferences.GetString(AcceptedKey, "") == address;

    /// <summary>Asks the player, unless they have already accepted, and waits until they do.</summary>
    /// <param name="screen">The canvas on which the question appears.</param>
    public IEnumerator RequestConsentRoutine(SceneObject screen)
    {
        if (IsAccepted)
            yield break;
        var popups = new WelcomeScenePopupManagerView(screen);
        while (!IsAccepted)
        {
            popups.ShowGenericPopup(CreateQuestion());
            yield return new WaitUntil(() => !popups.GenericPopup.IsOpen);
        }
    }

    public GenericPopupRequest CreateQuestion() => new GenericPopupRequest("terms_of_use")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("important"), Localization.Key("by_choosing_accept_tos_privacy"))
        .SetLeftButton(Localization.Key("social_option_accept"), () =>
        {
            Application.Current.Preferences.SetString(AcceptedKey, address);
            Application.Current.Preferences.SetInt(AcceptedTimeKey, (int)new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds());
        })
        .SetRightButton(Localization.Key("welcome_terms"), () => Application.Current.Desktop.Open(address));
}
