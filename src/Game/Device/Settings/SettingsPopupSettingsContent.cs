using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Device;

/// <summary>The page with the settings of this device, and links for help.</summary>
public sealed class SettingsPopupSettingsContent : SettingsPopupContentBase
{
    private const float MinColumnWidth = 480;

    private readonly AnimatedToggle _music = Build.Toggle(), _sound = Build.Toggle(), _notifications = Build.Toggle();
    private readonly AnimatedToggle _analytics = Build.Toggle(), _fullScreen = Build.Toggle();
    private readonly QVBText _player = Build.Small().Quiet(), _version = Build.Small().Quiet().AtEnd();
    private readonly QVBButton _language;
    private readonly Model _model;
    private readonly Game _game;

    /// <param name="quit">Asks the player whether to quit the game.</param>
    public SettingsPopupSettingsContent(GameStage stage, Action quit)
        : base(stage, SettingsTabs.Settings, "settings", "settings_title")
    {
        (_model, _game) = (stage.Model, stage.Game);
        var settings = _model.Device.Settings;
        _music.Clicked += () => OnToggled(_music, settings.ToggleMusic);
        _sound.Clicked += () => OnToggled(_sound, settings.ToggleSoundEffects);
        _notifications.Clicked += () => OnToggled(_notifications, ToggleMessages);
        _analytics.Clicked += () => OnToggled(_analytics, LichenAnalytics.SetConsent);
        _fullScreen.Clicked += () => OnToggled(_fullScreen, FullScreen.Toggle);
        _language = PopupButton<LanguageSelectPopupRequest>(default);
        var leave = Build.SmallButton("settings_leave");
        leave.Clicked += quit;

        // Only shown if there is an analytics server.
        var analytics = Line("list", "figures_consent_title", _analytics);
        analytics.Object.IsActive = ServerAddresses.Current.Analytics != "";
        var account = new AccountSettings(stage);
        var rating = Line("cup", "settings_rate", Build.Link("show_me", QVBGameConstants.UpdateUrl));
        rating.Object.IsActive = QVBGameConstants.UpdateUrl != "";
        Build.Column(
            Build.Near,
            Build.Grid(
                2,
                Build.Far,
                MinColumnWidth,
                Build.Section(
                    "settings_sound",
                    Build.Column(
                        Build.Tight, Line("music", "settings_music", _music), Line("sound", "settings_sounds", _sound),
                        Line("bell", "settings_messages", _notifications))),
                Build.Section(
                    "settings_game",
                    Build.Column(
                        Build.Tight, Line("computer", "settings_full_screen", _fullScreen), Line("globe", "menu.language", _language),
                        Line("info", "about_us", PopupButton<AboutUsPopupRequest>("show_me"))))),
            account,
            Build.Grid(
                2, Build.Far, MinColumnWidth, account.Linking, account.Deletion,
                Line("support", "settings_ask", PopupButton<SupportFormPopupRequest>("settings_write")), analytics, rating),
            Build.Row(Build.Near, _player.Grow(), leave, _version.Grow())).Object.Add(this);

        // The server sends the code some time after the player has signed in.
        var user = _model.Device.User;
        Listen(ShowFriendCode, on => user.FriendCodeChangedEvent += on, on => user.FriendCodeChangedEvent -= on);

        // The player can also press F11 while this page is open.
        var events = Application.Current.Events;
        Listen<Action<InputEvent>>(_ => ShowFullScreen(), on => events.KeyPressed += on, on => events.KeyPressed -= on);
    }

    protected override void OnEnabled()
    {
        var settings = _model.Device.Settings;
        _music.ToggleInstant(settings.MusicEnabled);
        _sound.ToggleInstant(settings.SoundEffectsEnabled);
        _notifications.ToggleInstant(
            settings.NotificationsEnabled && _game.LocalNotificationManager.PermissionStatus == NotificationPermissionStatus.Allowed);
        _analytics.ToggleInstant(LichenAnalytics.HasConsent == true);
        _fullScreen.ToggleInstant(FullScreen.IsWanted);
        _language.Texts[0].LocalizedString = Localization.CurrentCulture.NativeName;
        ShowFriendCode();
        _version.LocalizedString = QVBUtilities.GameVersionLocalization(includeBuild: true);
    }

    private static void OnToggled(AnimatedToggle toggle, Action<bool> set)
    {
        set(toggle.IsOn);
        AudioManager.PlayClip(Clip.ToggleClick);
    }

    private void ShowFriendCode() => _player.LocalizedString = User.GetSupportId(_model.Device.User);

    private void ShowFullScreen() => _fullScreen.IsOn = FullScreen.IsWanted;

    // Switching notifications on also counts as permission to show them.
    private void ToggleMessages(bool isOn)
    {
        _model.Device.Settings.ToggleNotifications(isOn);
        if (isOn)
            _game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
    }
}
