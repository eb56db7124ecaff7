using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Device;

/// <summary>The popup with settings, community and other games, each on its own tab. It opens with the tab that was open last.</summary>
public sealed class SettingsPopup : Popup<SettingsPopupRequest>
{
    // The height of the settings page, so that the popup keeps its size when the player changes the tab.
    private const float Height = 556;

    private readonly Model _model;
    private readonly SettingsPopupMoreGamesContent _moreGames;
    private readonly SettingsPopupContentBase[] _contents;

    public SettingsPopup(GameStage stage)
    {
        (_model, _moreGames) = (stage.Model, new SettingsPopupMoreGamesContent(stage));
        _contents = [new SettingsPopupSettingsContent(stage, Quit), new SettingsPopupCommunityContent(stage), _moreGames];
        TabView<SettingsTabs>[] tabs = [.. _contents.Select(CreateTab)];
        var side = Build.Tabs(tabs);
        TabController = side.Object.Add(new TabController<TabView<SettingsTabs>, SettingsTabs>(tabs));
        TabController.Initialize();
        TabController.TabChangedEvent += OnTabChanged;
        foreach (var content in _contents)
            content.Grow().Object.IsActive = false;
        var page = Build.Column(0, _contents);
        Placement.Of(page).MinHeight = Height;
        this.In(Build.PopupFrame("settings_title", Tone.Blue, page, tabs: side));
    }

    public TabController<TabView<SettingsTabs>, SettingsTabs> TabController { get; }

    public override string AnalyticsScreenName => $"settings_{TabController.SelectedTabId ?? SettingsTabs.None}";

    protected override void OnPopupOpen(SettingsPopupRequest request)
    {
        TabController.ToggleVisibility(SettingsTabs.MoreGames, _moreGames.HasGames);
        var tab = request.Tab ?? TabController.SelectedTabId ?? SettingsTabs.Settings;
        // The other games can have disappeared since the player saw them, because each is shown only a few times a day.
        TabController.SelectTab(tab is SettingsTabs.MoreGames && !_moreGames.HasGames ? SettingsTabs.Settings : tab);
    }

    private static TabView<SettingsTabs> CreateTab(SettingsPopupContentBase content)
    {
        var button = Build.Tab(content.Icon, content.LocalizedTitle);
        return button.Object.Add(new TabView<SettingsTabs>(content.Tab, button) { ClickedAudio = Clip.ToggleClick });
    }

    private void OnTabChanged(SettingsTabs tab)
    {
        foreach (var content in _contents)
        {
            content.Object.IsActive = content.Tab == tab;
            if (content.Tab == tab)
                Window!.Header.SetTitle(Localization.Key(content.LocalizedTitle));
        }
        PushScreenView();
    }

    // The player is asked to confirm first.
    private void Quit()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        ClosePopup();
        _model.GameQuitter.RequestQuitGame();
    }
}
