using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>The languages that the player can change to, and the question before he does.</summary>
/// <param name="ask">Shows the question.</param>
/// <param name="onLanguageConfirmed">Builds the scene anew, since some languages turn everything round.</param>
public sealed class LanguageChoice(Settings settings, Action<GenericPopupRequest> ask, Action onLanguageConfirmed)
{
    /// <summary>All but the present one, as far as this machine has their letters.</summary>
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
