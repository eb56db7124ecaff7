using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>What the player can set on this device, and the ways to get help.</summary>
public sealed class SettingsPopupSettingsContent : SettingsPopupContentBase
{
    private const float LeastColumn = 480;

    private readonly AnimatedToggle _music = Build.Toggle(), _sound = Build.Toggle(), _messages = Build.Toggle(), _figures = Build.Toggle();
    private readonly AnimatedToggle _fullScreen = Build.Toggle();
    private readonly QVBText _player = Build.Small().Quiet(), _version = Build.Small().Quiet().AtEnd();
    private readonly QVBButton _language;
    private readonly Model _model;
    private readonly Core.Game _game;

    /// <param name="quit">Asks whether the player wants to leave.</param>
    public SettingsPopupSettingsContent(GameStage stage, Action quit)
        : base(stage, SettingsTabs.Settings, "settings", "settings_title")
    {
        (_model, _game) = (stage.Model, stage.Game);
        var settings = _model.Device.Settings;
        _music.Clicked += () => OnToggled(_music, settings.ToggleMusic);
        _sound.Clicked += () => OnToggled(_sound, settings.ToggleSoundEffects);
        _messages.Clicked += () => OnToggled(_messages, ToggleMessages);
        _figures.Clicked += () => OnToggled(_figures, LichenAnalytics.Answer);
        _fullScreen.Clicked += () => OnToggled(_fullScreen, FullScreen.Toggle);
        _language = Way<LanguageSelectPopupRequest>(default);
        var leave = Build.Little("settings_leave");
        leave.Clicked += quit;

        // Only where there is a server for them.
        var figures = Line("list", "figures_consent_title", _figures);
        figures.Object.IsActive = Servers.Current.Analytics != "";
        var account = new AccountSettings(stage);
        var rating = Line("cup", "settings_rate", Build.Link("show_me", QVBGameConstants.UpdateUrl));
        rating.Object.IsActive = QVBGameConstants.UpdateUrl != "";
        Build.Column(
            Build.Near,
            Build.Grid(
                2,
                Build.Far,
                LeastColumn,
                Build.Section(
                    "settings_sound",
                    Build.Column(
                        Build.Tight, Line("music", "settings_music", _music), Line("sound", "settings_sounds", _sound),
                        Line("bell", "settings_messages", _messages))),
                Build.Section(
                    "settings_game",
                    Build.Column(
                        Build.Tight, Line("computer", "settings_full_screen", _fullScreen), Line("globe", "menu.language", _language),
                        Line("info", "about_us", Way<AboutUsPopupRequest>("show_me"))))),
            account,
            Build.Grid(
                2, Build.Far, LeastColumn, account.Linking, account.Deletion,
                Line("support", "settings_ask", Way<SupportFormPopupRequest>("settings_write")), figures, rating),
            Build.Row(Build.Near, _player.Grow(), leave, _version.Grow())).Object.Add(this);

        // F11 works here, too.
        var events = Application.Current.Events;
        Listen<Action<InputEvent>>(_ => ShowFullScreen(), on => events.KeyPressed += on, on => events.KeyPressed -= on);
    }

    protected override void OnEnabled()
    {
        var settings = _model.Device.Settings;
        (_music.IsOn, _sound.IsOn) = (settings.MusicEnabled, settings.SoundEffectsEnabled);
        _messages.IsOn =
            settings.NotificationsEnabled && _game.LocalNotificationManager.PermissionStatus == NotificationPermissionStatus.Allowed;
        _figures.IsOn = LichenAnalytics.HasConsent == true;
        ShowFullScreen();
        _language.Texts[0].LocalizedString = Localization.CurrentCulture.NativeName;
        _player.LocalizedString = User.GetSupportId(_model.Device.User);
        _version.LocalizedString = QVBGameConstants.GameVersionLocalization(includeBuild: true);
    }

    private static void OnToggled(AnimatedToggle toggle, Action<bool> set)
    {
        set(toggle.IsOn);
        AudioManager.PlayClip(Clip.ToggleClick);
    }

    private void ShowFullScreen() => _fullScreen.IsOn = FullScreen.IsWanted;

    // Whoever switches them on has allowed them.
    private void ToggleMessages(bool isOn)
    {
        _model.Device.Settings.ToggleNotifications(isOn);
        if (isOn)
            _game.LocalNotificationManager.PermissionStatus = NotificationPermissionStatus.Allowed;
    }
}
