using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Device;

public sealed class NativeSharingTests
{
    [Fact]
    public void Shared_picture_of_a_new_level_contains_no_buttons()
    {
        using var stage = new PopupStage();
        var popup = OpenLevel(stage);
        var sharing = Assert.Single(popup.Object.GetInChildren<NativeSharingButton>()).Object.Get<QVBButton>()!;
        var buttons = popup.Object.GetInChildren<QVBButton>().ToList();
        Share("picture_shared");
        Assert.Single(Directory.GetFiles(NativeSharing.Folder, "*.png"));

        // With a file in place of the folder, the next picture can't be saved, and the player is told.
        Directory.Delete(NativeSharing.Folder, recursive: true);
        File.WriteAllText(NativeSharing.Folder, "");
        Share("photo_not_kept");

        void Share(string messageKey)
        {
            stage.Window.PointAt(sharing);
            sharing.Click();
            Assert.All(buttons, button => Assert.Equal(0, button.Object.Get<CanvasGroup>()!.Alpha));
            var text = Localization.Key(messageKey).Translate();
            Polling.Until(IsMessageShown, () => stage.Window.Frames(1));

            // The tooltip of the button must not replace the message.
            stage.Window.Frames(60);
            Assert.True(IsMessageShown());
            Assert.All(buttons, button => Assert.Equal(1, button.Object.Get<CanvasGroup>()!.Alpha));

            bool IsMessageShown() => popup.Object.GetInChildren<QVBText>().Any(label => label.IsLive && label.Text == text);
        }
    }

    [Theory]
    [InlineData("featureFlags.nativeSharingButtonsEnabled = false")]
    [InlineData("nativeSharingButtons.levelUpButtonIsEnabled = false")]
    public void Game_data_can_remove_the_share_button(string change)
    {
        using var stage = new PopupStage(changes: change);
        Assert.Empty(OpenLevel(stage).Object.GetInChildren<NativeSharingButton>());
    }

    private static LevelUpPopup OpenLevel(PopupStage stage)
    {
        stage.Popups.RequestSinglePopup(new LevelUpPopupRequest(stage.Game.XPLevel, stage.Game.XPLevel.GetLevelProperties(5)!));
        stage.Window.Frames(60);
        return Assert.IsType<LevelUpPopup>(stage.View.TopPopup);
    }
}
