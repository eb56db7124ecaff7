using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class NativeSharingTests
{
    [Fact]
    public void A_new_level_can_be_shown_around_without_its_buttons()
    {
        using var stage = new PopupStage();
        var popup = OpenLevel(stage);
        var sharing = Assert.Single(popup.Object.GetInChildren<NativeSharingButton>()).Object.Get<QVBButton>()!;
        var buttons = popup.Object.GetInChildren<QVBButton>().ToList();
        Share("picture_shared");
        Assert.Single(Directory.GetFiles(NativeSharing.Folder, "*.png"));

        // The player hears where the next one isn't.
        Directory.Delete(NativeSharing.Folder, recursive: true);
        File.WriteAllText(NativeSharing.Folder, "");
        Share("photo_not_kept");

        void Share(string news)
        {
            stage.Look.PointAt(sharing);
            sharing.Click();
            Assert.All(buttons, button => Assert.Equal(0, button.Object.Get<CanvasGroup>()!.Alpha));
            var text = Localization.Key(news).Translate();
            Polling.Until(IsTold, () => stage.Look.Frames(1));

            // The button's own note must not take its place.
            stage.Look.Frames(60);
            Assert.True(IsTold());
            Assert.All(buttons, button => Assert.Equal(1, button.Object.Get<CanvasGroup>()!.Alpha));

            bool IsTold() => popup.Object.GetInChildren<QVBText>().Any(label => label.IsLive && label.Text == text);
        }
    }

    [Theory]
    [InlineData("featureFlags.nativeSharingButtonsEnabled = false")]
    [InlineData("nativeSharingButtons.levelUpButtonIsEnabled = false")]
    public void The_game_data_can_do_without_the_button(string change)
    {
        using var stage = new PopupStage(changes: change);
        Assert.Empty(OpenLevel(stage).Object.GetInChildren<NativeSharingButton>());
    }

    private static LevelUpPopup OpenLevel(PopupStage stage)
    {
        stage.Popups.RequestSinglePopup(new LevelUpPopupRequest(stage.Game.XPLevel, stage.Game.XPLevel.GetLevelProperties(5)!));
        stage.Look.Frames(60);
        return Assert.IsType<LevelUpPopup>(stage.View.TopPopup);
    }
}
