using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Device;

public sealed class PhotoModeTests
{
    [Fact]
    public void Photo_contains_no_interface_and_is_saved_on_its_paper_without_buttons()
    {
        using var stage = new PopupStage();
        var toggle = stage.FindHUDPart<HUDPhotoModeToggle>();
        toggle.Button.Click();
        stage.Window.Frames(40);
        var popup = Assert.IsType<PhotoModePopup>(stage.View.TopPopup);
        stage.Window.Picture("photo-mode");
        popup.Shutter.Click();
        stage.Window.Frames(30);
        stage.Window.Press(popup.Discard);
        stage.Window.Press(popup.Shutter);
        stage.Window.Frames(30);
        stage.Window.Show("photo-preview");
        Assert.False(Directory.Exists(NativeSharing.Folder));

        // There is no town in this test, so a photo without the interface has only one colour.
        var width = (int)Application.Current.Screen.Size.X;
        var print = popup.Object.GetInChildren<Image>().Single(image => image.Sprite?.Texture.Width == width).Sprite!.Texture;
        Assert.False(print.Pixels.ContainsAnyExcept(print.Pixels[0]));
        popup.Share.Click();
        Assert.All([popup.Share, popup.Discard], button => Assert.Equal(0, button.Object.Get<CanvasGroup>()!.Alpha));
        Polling.Until(() => popup.Folder.IsLive, () => stage.Window.Frames(1));
        stage.Window.Frames(30);
        stage.Window.Show("photo-taken");

        var file = Assert.Single(Directory.GetFiles(NativeSharing.Folder, "*.png"));
        var saved = Texture.FromEncoded(File.ReadAllBytes(file))!.Pixels;
        Assert.Equal(ScreenshotWindow.IsDrawing, saved.ContainsAnyExcept(saved[0]));

        toggle.Button.Click();
        stage.Window.Frames(30);
        Assert.Null(stage.View.TopPopup);
    }

    [Fact]
    public void Photo_mode_that_was_cancelled_before_it_opened_can_be_started_again()
    {
        using var stage = new PopupStage();
        var camera = Application.Current.Scenes.Find<PhotoModeView>()!;
        stage.Popups.RequestSinglePopup(new GenericPopupRequest("question"));
        camera.ToggleScreenshotTool();
        camera.ToggleScreenshotTool();
        Assert.False(camera.IsActive);
        stage.Popups.CloseAllPopups(instant: true);
        camera.ToggleScreenshotTool();
        Assert.IsType<PhotoModePopupRequest>(stage.Popups.TopPopupRequest);
    }
}
