using Harborside.Game.Core;

namespace Harborside.Game.Popups;

/// <summary>The same before the game, for whoever can't read what it says.</summary>
public sealed class LanguageSelectPopupWelcome : WelcomePopup
{
    private LanguageChoice? _choice;

    public LanguageSelectPopupWelcome(PopupModalBackground modalBackground, DoubleClickShield shield)
        : base(modalBackground, shield)
    {
        this.In(LanguageList.Create(culture =>
        {
            // Here nothing dims what lies behind the question.
            Close(instant: true);
            _choice?.Choose(culture);
        }));
        Initialize();
    }

    public override string AnalyticsScreenName => "language_select";

    /// <param name="ask">Shows the question before the change.</param>
    public void Open(Settings settings, Action<GenericPopupRequest> ask, Action onLanguageConfirmed)
    {
        _choice = new LanguageChoice(settings, ask, onLanguageConfirmed);
        Open();
    }
}
