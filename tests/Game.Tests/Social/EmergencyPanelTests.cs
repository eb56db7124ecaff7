using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class EmergencyPanelTests
{
    // The highest number of icons that an emergency shows.
    private const int MaxIcons = 7;

    [Fact]
    public void Cinematic_HUD_shows_the_latest_request_and_disappears_with_the_last_one()
    {
        using var stage = new PopupStage();
        var bars = stage.Stage.CinematicHUD;
        var title = new CinematicHUDRequest(CinematicHUDType.CatchingCrooks) { TitleText = Localization.Literal("Chase") };
        var task = new CinematicHUDRequest(CinematicHUDType.CatchingCrooks) { TitleText = title.TitleText, BottomText = Localization.Literal("Click") };
        bars.Show(title);
        stage.Window.Frames(30);
        bars.Show(task);
        Assert.Equal(["Chase", "Click"], Read());
        bars.Hide(title);
        bars.Show(title);
        Assert.Equal(["Chase", ""], Read());
        bars.Hide(title);
        Assert.Equal(["Chase", "Click"], Read());
        Assert.True(IsBarVisible());
        bars.Hide(task);
        stage.Window.Frames(60);
        Assert.False(IsBarVisible());

        IEnumerable<string> Read() => bars.Object.GetInChildren<QVBText>().Select(text => text.LocalizedString?.Translate() ?? "");
        bool IsBarVisible() => bars.Object.Children[1].Rect.GetWorldRect().Y < stage.Stage.Screen.Rect.GetWorldRect().Top;
    }

    [Fact]
    public void Score_fills_its_items_from_the_start_and_the_last_one_in_part()
    {
        using var stage = new PopupStage();
        var score = new PartialScore<RecordingItem>();
        score.Initialize(4);
        Assert.Equal([(true, 1), (true, 1), (false, 0.5f), (false, 0)], score.Object.GetInChildren<RecordingItem>().Select(item => item.State));
    }

    [Fact]
    public void Escape_leaves_the_emergency_while_its_panel_is_shown()
    {
        using var stage = new PopupStage();
        var panel = new FriendEmergencyPanel(stage.Stage.BehindPopups, "kettle");
        var clicks = 0;
        panel.LeaveButton.Clicked += () => clicks++;
        Assert.False(HomeButtonMarker.TryClick(stage.Stage.Screen));
        panel.Show(new ProfileData(new TavrinGameProfile { UserId = "fuse", DisplayName = "Fuse" }));
        stage.Window.Frames(60);
        Assert.True(HomeButtonMarker.TryClick(stage.Stage.Screen));
        Assert.Equal(1, clicks);
    }

    /// <summary>The clock is in the middle, and no text may overlap it.</summary>
    [Theory]
    [InlineData("wide", 1920, 1080)]
    [InlineData("43", 1024, 768)]
    [InlineData("small", 854, 480)]
    public void Panel_fits_into_every_window_size_in_every_language(string name, int width, int height)
    {
        using var stage = new PopupStage(width, height);
        (CinematicHUDType Type, string Title, ILocalizedString Task)[] emergencies =
        [
            (CinematicHUDType.BurningBuilding, "burning_buildings_title", Localization.Key("burning_buildings_description")),
            (CinematicHUDType.CatchingCrooks, "catch_the_crooks", CatchingCrooksEventView.Task),
            (CinematicHUDType.TrafficTurmoil, "traffic_turmoil_title", Localization.Key("traffic_turmoil_banner_tap_on_building")),
            (CinematicHUDType.TrafficTurmoil, "traffic_turmoil_banner_find_buildings", Localization.Key("traffic_turmoil_banner_tap_on_building")),
        ];
        var panel = new FriendEmergencyPanel(stage.Stage.BehindPopups, "kettle");
        var score = new PartialScore<BurningBuildingsScoreItemView>();
        score.Initialize(MaxIcons);
        score.Object.SetParent(panel.Score.Object);
        panel.Show(new ProfileData(new TavrinGameProfile { UserId = "fuse", DisplayName = "Professor Wilhelmina Fuse" }));
        panel.Clock.StartTimer(AntiCheatDateTime.UtcNow.AddSeconds(38), 60);
        var bars = stage.Stage.CinematicHUD;
        foreach (var (type, title, task) in emergencies)
        {
            var request = new CinematicHUDRequest(type) { TitleText = Localization.Key(title), BottomText = task };
            bars.Show(request);
            stage.Window.Frames(60);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Window.Application.Canvases.Layout.Rebuild(bars.Object);
                stage.Window.Application.Canvases.Layout.Rebuild(panel.Object);
                stage.Window.Show($"emergency-panel-{name}-{title}-{culture.Identifier}");
                stage.Window.AssertTextsFit();
                AssertApart(panel.Clock, Find(request.TitleText));
                AssertApart(panel.Clock, panel.Score);
                AssertApart(Find(request.BottomText), panel.Avatar.Object.Parent!.GetInChildren<ScrollingText>().First());
            }
            bars.Hide(request);
        }

        QVBText Find(ILocalizedString expected) => bars.Object.GetInChildren<QVBText>().First(text => text.LocalizedString == expected);

        static void AssertApart(Component view, Component other)
        {
            var (area, otherArea) = (view.Object.Rect.GetWorldRect(), other.Object.Rect.GetWorldRect());
            Assert.True(area.Right <= otherArea.X || area.X >= otherArea.Right, $"{view.Object.Name} at {area} overlaps {other.Object.Name} at {otherArea}");
        }
    }

    private sealed class PartialScore<T> : BaseScoreView<T>
        where T : BaseScoreViewItem, new()
    {
        protected override float GetCurrentScore() => 2.5f;
    }

    private sealed class RecordingItem : BaseScoreViewItem
    {
        public RecordingItem() => Build.New("Item").Add(this);

        public (bool Scored, float Progress) State { get; private set; }

        public override void SetState(bool scored, float incrementalProgress) => State = (scored, incrementalProgress);
    }
}
