using Harborside.Game.Backend;
using Harborside.Game.Social;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Social;

public sealed class EmergencyPanelTests
{
    // The most that any of the games counts.
    private const int MostIcons = 7;

    /// <summary>The clock keeps the middle, and nobody else comes near it.</summary>
    [Theory]
    [InlineData("wide", 1920, 1080)]
    [InlineData("43", 1024, 768)]
    [InlineData("small", 854, 480)]
    public void The_panel_fits_into_every_window_in_every_language(string name, int width, int height)
    {
        using var stage = new PopupStage(width, height);
        foreach (var title in new[] { "burning_buildings_title", "catch_the_crooks", "traffic_turmoil_title" })
        {
            var panel = new FriendEmergencyPanel(stage.Stage.BehindPopups, new FriendEmergencyLook(title, "burning_buildings_description", "bucket", "kettle"));
            for (var icon = 0; icon < MostIcons; icon++)
                Build.Icon("flame", 62).Object.SetParent(panel.Score.Object);
            panel.Show(new ProfileData(new TavrinGameProfile { UserId = "fuse", DisplayName = "Professor Fuse" }));
            panel.Clock.StartTimer(AntiCheatDateTime.UtcNow.AddSeconds(38), 60);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Look.Application.Canvases.Layout.Rebuild(panel.Object);
                stage.Look.Show($"emergency-panel-{name}-{title}-{culture.Identifier}");
                stage.Look.AssertTextsFit();
                var clock = panel.Clock.Object.Rect.GetWorldRect();
                Assert.All([panel.Avatar.Object.Parent!.Parent!, panel.Score.Object.Parent!], plate =>
                {
                    var place = plate.Rect.GetWorldRect();
                    Assert.True(place.Right <= clock.X || place.X >= clock.Right, $"{plate.Name} at {place} lies on the clock at {clock}");
                });
            }
            panel.Object.Destroy();
        }
    }
}
