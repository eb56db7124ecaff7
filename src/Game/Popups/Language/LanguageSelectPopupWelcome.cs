using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>The same before the game, for whoever can't read what it says.</summary>
public sealed class LanguageSelectPopupWelcome : WelcomePopup
{
    private LanguageChoice? _choice;

    public override string AnalyticsScreenName => "language_select";

    public static LanguageSelectPopupWelcome Create()
    {
        var popup = new LanguageSelectPopupWelcome();
        return popup.In(LanguageWindow.Create(culture =>
        {
            // Here nothing dims what lies behind the question.
            popup.Close(instant: true);
            popup._choice?.Choose(culture);
        }));
    }

    /// <param name="ask">Shows the question before the change.</param>
    public void Open(Settings settings, Action<GenericPopupRequest> ask, Action onLanguageConfirmed)
    {
        _choice = new LanguageChoice(settings, ask, onLanguageConfirmed);
        Open();
    }
}
