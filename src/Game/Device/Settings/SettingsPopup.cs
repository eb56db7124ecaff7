using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>What the player can set on this device, and the ways to get help.</summary>
public sealed class SettingsPopup : Popup<SettingsPopupRequest>, IPopupTemplate
{
    private const float LeastColumn = 480;

    private Settings _settings = null!;
    private User _user = null!;
    private PopupManager _popupManager = null!;
    private GameQuitter _quitter = null!;
    private LocalNotificationManager _notifications = null!;
    private CrossPromo? _promotion;

    public required OnOffButton MusicToggle { get; init; }

    public required OnOffButton SoundToggle { get; init; }

    public required OnOffButton NotificationsToggle { get; init; }

    public required QVBButton LanguageButton { get; init; }

    public required QVBButton SupportButton { get; init; }

    public required QVBButton AboutUsButton { get; init; }

    public required QVBButton AccountButton { get; init; }

    /// <summary>Only where there is a server for figures.</summary>
    public required OnOffButton FiguresToggle { get; init; }

    /// <summary>Only while a server knows other games.</summary>
    public required SceneObject MoreGames { get; init; }

    public required QVBText PlayerId { get; init; }

    public required QVBText GameVersion { get; init; }

    public override string AnalyticsScreenName => "settings_Settings";

    public static Popup Create()
    {
        var (music, sound, notifications, figures) = (Build.Toggle(), Build.Toggle(), Build.Toggle(), Build.Toggle());
        var figuresLine = Line("list", "figures_consent_title", figures);
        var (language, support, aboutUs, account, moreGames, newsletter) = (
            Build.Little(), Build.Little("settings_write"), Build.Little("show_me"), Build.Little("show_me"), Build.Little("show_me"),
            Build.Little("newsletter_send"));
        var quit = Build.Little("leave_game");
        var (moreGamesLine, newsletterLine) = (Line("play", "more_games", moreGames), Line("mail", "newsletter", newsletter));
        var (player, version) = (Build.Small().Quiet(), Build.Small().Quiet().AtEnd());
        var popup = new SettingsPopup
        {
            MusicToggle = music,
            SoundToggle = sound,
            NotificationsToggle = notifications,
            FiguresToggle = figures,
            LanguageButton = language,
            SupportButton = support,
            AboutUsButton = aboutUs,
            AccountButton = account,
            MoreGames = moreGamesLine.Object,
            PlayerId = player,
            GameVersion = version,
        };
        music.Clicked += () => popup.OnToggled(music, popup._settings.ToggleMusic);
        sound.Clicked += () => popup.OnToggled(sound, popup._settings.ToggleSoundEffects);
        notifications.Clicked += () => popup.OnToggled(notifications, popup.ToggleNotifications);
        figures.Clicked += () => popup.OnToggled(figures, LichenAnalytics.Answer);
        figuresLine.Object.IsActive = Servers.Current.Analytics != "";
        language.Clicked += () => popup.Open(new LanguageSelectPopupRequest());
        support.Clicked += () => popup.Open(new SupportFormPopupRequest());
        account.Clicked += () => popup.Open(new AccountPopupRequest());
        newsletter.Clicked += () => popup.Open(new NewsletterPopupRequest());
        newsletterLine.Object.IsActive = NewsletterManager.IsAvailable;
        quit.Clicked += popup.OnQuitClicked;
        aboutUs.Clicked += () => popup.Open(new AboutUsPopupRequest());
        moreGames.Clicked += () => popup.Open(new MoreGamesPopupRequest());
        return popup.In(Build.Window(
            "settings_title",
            Tone.Blue,
            Build.Column(
                Build.Near,
                Build.Grid(
                    2,
                    Build.Far,
                    LeastColumn,
                    Build.Section(
                        "settings_sound",
                        Build.Column(Build.Tight, Line("music", "settings_music", music), Line("sound", "settings_sounds", sound))),
                    Build.Section(
                        "settings_game",
                        Build.Column(
                            Build.Tight, Line("bell", "settings_messages", notifications), Line("globe", "menu.language", language)))),
                Build.Grid(2, Build.Far, LeastColumn, Line("laptop", "account_title", account), Line("home", "settings_leave", quit)),
                Build.Grid(2, Build.Far, LeastColumn, Line("support", "settings_ask", support), Line("info", "about_us", aboutUs)),
                figuresLine,
                Build.Grid(2, Build.Far, LeastColumn, moreGamesLine, newsletterLine),
                SocialMediaButtons.Create(Enum.GetValues<SocialMediaType>()),
                Build.Row(Build.Near, player.Grow(), version.Grow()))));
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_settings, _user, _popupManager) = (stage.Model.Device.Settings, stage.Model.Device.User, stage.Game.PopupManager);
        _quitter = stage.Model.GameQuitter;
        (_notifications, _promotion) = (stage.Game.LocalNotificationManager, stage.Game.GameServer.CrossPromo);
    }

    protected override void OnPopupOpen(SettingsPopupRequest request)
    {
        MusicToggle.IsOn = _settings.MusicEnabled;
        SoundToggle.IsOn = _settings.SoundEffectsEnabled;
        NotificationsToggle.IsOn =
            _settings.NotificationsEnabled && _notifications.PermissionStatus == NotificationPermissionStatus.Allowed;
        FiguresToggle.IsOn = LichenAnalytics.HasConsent == true;
        MoreGames.IsActive = _promotion?.HasBanners == true;
        LanguageButton.Texts[0].LocalizedString = Localization.CurrentCulture.NativeName;
        PlayerId.LocalizedString = User.GetSupportId(_user);
        GameVersion.LocalizedString = QVBGameConstants.GameVersionLocalization(includeBuild: true);
    }

    private static Inset Line(string icon, UIText name, Component end) => Build.Line(Build.Icon(icon, 54), Build.Strong(name), end).High(84);

    // Whoever switches them on has allowed them.
    private void ToggleNotifications(bool isOn)
    {
        _settings.ToggleNotifications(isOn);
        if (isOn)
            _notifications.PermissionStatus = NotificationPermissionStatus.Allowed;
    }

    private void OnToggled(OnOffButton toggle, Action<bool> set)
    {
        set(toggle.IsOn);
        AudioManager.PlayClip(Clip.ToggleClick);
    }

    // It asks first.
    private void OnQuitClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        ClosePopup();
        _quitter.RequestQuitGame();
    }

    private void Open(PopupRequest request)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        _popupManager.RequestInActiveSequence(request);
    }
}
