using Harborside.Game.Backend;
using Harborside.Game.CityLife;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class EmergencyPanelTests
{
    // The most that any of the games counts.
    private const int MostIcons = 7;

    [Fact]
    public void The_bars_tell_what_was_asked_for_last_and_go_with_the_last_who_wants_them()
    {
        using var stage = new PopupStage();
        var bars = stage.Stage.CinematicHUD;
        var title = new CinematicHUDRequest(CinematicHUDType.CatchingCrooks) { TitleText = Localization.Literal("Chase") };
        var task = new CinematicHUDRequest(CinematicHUDType.CatchingCrooks) { TitleText = title.TitleText, BottomText = Localization.Literal("Click") };
        bars.Show(title);
        stage.Look.Frames(30);
        bars.Show(task);
        Assert.Equal(["Chase", "Click"], Read());
        bars.Hide(title);
        bars.Show(title);
        Assert.Equal(["Chase", ""], Read());
        bars.Hide(title);
        Assert.Equal(["Chase", "Click"], Read());
        Assert.True(IsBarSeen());
        bars.Hide(task);
        stage.Look.Frames(60);
        Assert.False(IsBarSeen());

        IEnumerable<string> Read() => bars.Object.GetInChildren<QVBText>().Select(text => text.LocalizedString?.Translate() ?? "");
        bool IsBarSeen() => bars.Object.Children[0].Rect.GetWorldRect().Y < stage.Stage.Screen.Rect.GetWorldRect().Top;
    }

    /// <summary>The clock keeps the middle, and nobody else comes near it.</summary>
    [Theory]
    [InlineData("wide", 1920, 1080)]
    [InlineData("43", 1024, 768)]
    [InlineData("small", 854, 480)]
    public void The_panel_fits_into_every_window_in_every_language(string name, int width, int height)
    {
        using var stage = new PopupStage(width, height);
        (CinematicHUDType Type, string Title, string Task)[] games =
        [
            (CinematicHUDType.BurningBuilding, "burning_buildings_title", "burning_buildings_description"),
            (CinematicHUDType.CatchingCrooks, "catch_the_crooks", "catching_crooks_hint"),
            (CinematicHUDType.TrafficTurmoil, "traffic_turmoil_title", "traffic_turmoil_banner_tap_on_building"),
        ];
        var panel = new FriendEmergencyPanel(stage.Stage.BehindPopups, "kettle");
        for (var icon = 0; icon < MostIcons; icon++)
            Build.Icon("flame", 62).Object.SetParent(panel.Score.Object);
        panel.Show(new ProfileData(new TavrinGameProfile { UserId = "fuse", DisplayName = "Professor Wilhelmina Fuse" }));
        panel.Clock.StartTimer(AntiCheatDateTime.UtcNow.AddSeconds(38), 60);
        var bars = stage.Stage.CinematicHUD;
        foreach (var (type, title, task) in games)
        {
            var request = new CinematicHUDRequest(type) { TitleText = Localization.Key(title), BottomText = Localization.Key(task) };
            bars.Show(request);
            stage.Look.Frames(60);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Look.Application.Canvases.Layout.Rebuild(bars.Object);
                stage.Look.Application.Canvases.Layout.Rebuild(panel.Object);
                stage.Look.Show($"emergency-panel-{name}-{title}-{culture.Identifier}");
                stage.Look.AssertTextsFit();
                AssertApart(panel.Clock, Find(request.TitleText));
                AssertApart(panel.Clock, panel.Score);
                AssertApart(Find(request.BottomText), panel.Avatar.Object.Parent!.GetInChildren<ScrollingText>().First());
            }
            bars.Hide(request);
        }

        QVBText Find(ILocalizedString words) => bars.Object.GetInChildren<QVBText>().First(text => text.LocalizedString == words);

        static void AssertApart(Component view, Component other)
        {
            var (place, otherPlace) = (view.Object.Rect.GetWorldRect(), other.Object.Rect.GetWorldRect());
            Assert.True(place.Right <= otherPlace.X || place.X >= otherPlace.Right, $"{view.Object.Name} at {place} lies on {other.Object.Name} at {otherPlace}");
        }
    }
}
