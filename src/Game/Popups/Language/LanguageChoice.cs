using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Offers the languages to which the player can switch, and asks for a confirmation.</summary>
/// <param name="ask">Shows the question.</param>
/// <param name="onLanguageConfirmed">Loads the scene again, because some languages mirror the whole layout.</param>
public sealed class LanguageChoice(Settings settings, Action<GenericPopupRequest> ask, Action onLanguageConfirmed)
{
    /// <summary>Returns all languages except the present one whose characters this computer can show.</summary>
    public static IReadOnlyList<Culture> GetOfferedCultures() =>
    [
        .. from culture in Localization.AvailableCultures
           where culture != Localization.CurrentCulture && culture.CanBeShown
           select culture,
    ];

    public void Choose(Culture culture) => ask(new GenericPopupRequest("language_confirm")
        .SetDismissable(PopupDismissableType.None)
        .SetTexts(Localization.Key("confirmspend.sure"), Localization.Key("title.switch_to_this_language"))
        .SetBody2(culture.NativeName)
        .SetLeftButton(Localization.Key("ok"), () => Confirm(culture))
        .SetRightCancelButton());

    private void Confirm(Culture culture)
    {
        settings.SwitchLanguage(culture, logAnalytics: true);
        onLanguageConfirmed();
    }
}
