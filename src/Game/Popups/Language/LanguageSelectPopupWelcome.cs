using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>Lets the player choose another language on the title screen.</summary>
public sealed class LanguageSelectPopupWelcome : WelcomePopup
{
    private LanguageChoice? _choice;

    public LanguageSelectPopupWelcome(PopupModalBackground modalBackground)
        : base(modalBackground)
    {
        this.In(LanguageList.Create(culture =>
        {
            // Closed first, because the title screen doesn't dim a popup behind the question.
            Close(instant: true);
            _choice?.Choose(culture);
        }));
        Initialize();
    }

    public override string AnalyticsScreenName => "language_select";

    /// <param name="ask">Shows the question before the language changes.</param>
    public void Open(Settings settings, Action<GenericPopupRequest> ask, Action onLanguageConfirmed)
    {
        _choice = new LanguageChoice(settings, ask, onLanguageConfirmed);
        Open();
    }
}
