using Harborside.Game.Analytics;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>What the player can set on this device, the ways to get help, and what else there is. It reopens on the tab that was seen last.</summary>
public sealed class SettingsPopup : Popup<SettingsPopupRequest>
{
    private const float LeastColumn = 480, RoomForTabs = 420;

    private readonly OnOffButton _music = Build.Toggle(), _sound = Build.Toggle(), _messages = Build.Toggle(), _figures = Build.Toggle();
    private readonly OnOffButton _fullScreen = Build.Toggle();
    private readonly QVBText _player = Build.Small().Quiet(), _version = Build.Small().Quiet().AtEnd();
    private readonly Model _model;
    private readonly Core.Game _game;
    private readonly QVBButton _language;
    private readonly TabController<TabView<SettingsTabs>, SettingsTabs> _tabs;
    private readonly IReadOnlyList<(SettingsTabs Tab, string Title, Component Content)> _contents;

    public SettingsPopup(GameStage stage)
    {
        (_model, _game) = (stage.Model, stage.Game);
        var settings = _model.Device.Settings;
        _music.Clicked += () => OnToggled(_music, settings.ToggleMusic);
        _sound.Clicked += () => OnToggled(_sound, settings.ToggleSoundEffects);
        _messages.Clicked += () => OnToggled(_messages, ToggleMessages);
        _figures.Clicked += () => OnToggled(_figures, LichenAnalytics.Answer);
        _fullScreen.Clicked += () => OnToggled(_fullScreen, FullScreen.Toggle);
        _language = Way<LanguageSelectPopupRequest>(default);
        var quit = Build.Little("settings_leave");
        quit.Clicked += OnQuitClicked;

        // Only where there is a server for them.
        var figures = Line("list", "figures_consent_title", _figures);
        figures.Object.IsActive = Servers.Current.Analytics != "";
        var newsletter = Line("mail", "newsletter", Way<NewsletterPopupRequest>("newsletter_send"));
        newsletter.Object.IsActive = NewsletterManager.IsAvailable;
        var giftCode = Line("present", "gift_code", Way<GiftCodePopupRequest>("gift_code_enter"));
        var rating = Line("cup", "settings_rate", Build.Link("show_me", QVBGameConstants.UpdateUrl));
        rating.Object.IsActive = QVBGameConstants.UpdateUrl != "";
        var device = Build.Column(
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
                            Line("laptop", "account_title", Way<AccountPopupRequest>("show_me"))))),
                Build.Grid(
                    2, Build.Far, LeastColumn, Line("support", "settings_ask", Way<SupportFormPopupRequest>("settings_write")),
                    Line("info", "about_us", Way<AboutUsPopupRequest>("show_me"))),
                figures,
                rating,
                Build.Row(Build.Near, _player.Grow(), quit, _version.Grow()));
        _contents =
        [
            (SettingsTabs.Settings, "settings_title", device),
            (SettingsTabs.Community, "community", Build.Column(Build.Near, giftCode, newsletter, SocialMediaButtons.Create(Enum.GetValues<SocialMediaType>()))),
            (SettingsTabs.MoreGames, "more_games", Build.Column(Build.Near, Line("play", "more_games", Way<MoreGamesPopupRequest>("show_me")))),
        ];
        TabView<SettingsTabs>[] tabs =
        [
            CreateTab(SettingsTabs.Settings, "settings", "settings_title"), CreateTab(SettingsTabs.Community, "friends", "community"),
            CreateTab(SettingsTabs.MoreGames, "play", "more_games"),
        ];
        var side = Build.Tabs(tabs);
        _tabs = side.Object.Add(new TabController<TabView<SettingsTabs>, SettingsTabs>(tabs));
        _tabs.Initialize();
        _tabs.TabChangedEvent += tab =>
        {
            Show(tab);
            PushScreenView();
        };
        var page = Build.Column(0, [.. _contents.Select(content => content.Content)]);
        Placement.Of(page).MinHeight = RoomForTabs;
        this.In(Build.Window("settings_title", Tone.Blue, page, tabs: side));
    }

    public override string AnalyticsScreenName => $"settings_{_tabs.SelectedTabId ?? SettingsTabs.None}";

    protected override void OnPopupOpen(SettingsPopupRequest request)
    {
        var settings = _model.Device.Settings;
        (_music.IsOn, _sound.IsOn) = (settings.MusicEnabled, settings.SoundEffectsEnabled);
        _messages.IsOn =
            settings.NotificationsEnabled && _game.LocalNotificationManager.PermissionStatus == NotificationPermissionStatus.Allowed;
        _figures.IsOn = LichenAnalytics.HasConsent == true;

        // F11 works here, too.
        var events = Application.Current.Events;
        Listen<Action<InputEvent>>(_ => ShowFullScreen(), on => events.KeyPressed += on, on => events.KeyPressed -= on);
        ShowFullScreen();

        // Only while a server knows some.
        var hasMoreGames = _game.GameServer.CrossPromo?.HasBanners == true;
        _tabs.ToggleVisibility(SettingsTabs.MoreGames, hasMoreGames);
        var tab = request.Tab ?? _tabs.SelectedTabId ?? SettingsTabs.Settings;
        _tabs.SelectTab(tab is SettingsTabs.MoreGames && !hasMoreGames ? SettingsTabs.Settings : tab);
        _language.Texts[0].LocalizedString = Localization.CurrentCulture.NativeName;
        _player.LocalizedString = User.GetSupportId(_model.Device.User);
        _version.LocalizedString = QVBGameConstants.GameVersionLocalization(includeBuild: true);
    }

    private static TabView<SettingsTabs> CreateTab(SettingsTabs tab, string icon, string name)
    {
        var button = Build.Tab(icon, name);
        return button.Object.Add(new TabView<SettingsTabs>(tab, button) { ClickedAudio = Clip.ToggleClick });
    }

    private void Show(SettingsTabs shown)
    {
        foreach (var (tab, title, content) in _contents)
        {
            content.Object.IsActive = tab == shown;
            if (tab == shown)
                Window!.Header.SetTitle(Localization.Key(title));
        }
    }

    private static Inset Line(string icon, UIText name, Component end) => Build.Line(Build.Icon(icon, 54), Build.Strong(name), end).High(84);

    private static void OnToggled(OnOffButton toggle, Action<bool> set)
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

    // It asks first.
    private void OnQuitClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        ClosePopup();
        _model.GameQuitter.RequestQuitGame();
    }

    private QVBButton Way<TRequest>(UIText name)
        where TRequest : PopupRequest, new()
    {
        var button = Build.Little(name);
        button.Clicked += () =>
        {
            AudioManager.PlayClip(Clip.ButtonClick);
            _game.PopupManager.RequestInActiveSequence(new TRequest());
        };
        return button;
    }
}
