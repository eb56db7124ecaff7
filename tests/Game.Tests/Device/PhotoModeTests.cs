using Harborside.Game.Device;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Device;

public sealed class PhotoModeTests
{
    [Fact]
    public void Photo_contains_no_interface_and_is_shown_before_it_is_shared()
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
        stage.Window.Press(popup.Share);
        Polling.Until(() => popup.Folder.IsLive, () => stage.Window.Frames(1));
        stage.Window.Frames(30);
        stage.Window.Show("photo-taken");

        var file = Assert.Single(Directory.GetFiles(NativeSharing.Folder, "*.png"));
        // There is no town in this test, so a photo without the interface has only one colour.
        var photo = Texture.FromEncoded(File.ReadAllBytes(file))!.Pixels;
        Assert.False(photo.ContainsAnyExcept(photo[0]));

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
