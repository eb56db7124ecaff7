using Harborside.Game.Device;
using Harborside.Game.Tests.Popups;

namespace Harborside.Game.Tests.Device;

public sealed class PhotoModeTests
{
    [Fact]
    public void A_photo_shows_the_town_alone_and_is_seen_before_it_is_shared()
    {
        using var stage = new PopupStage();
        var desktop = stage.Look.Application.Desktop;
        var toggle = stage.Part<HUDPhotoModeToggle>();
        toggle.Button.Click();
        stage.Look.Frames(40);
        var popup = Assert.IsType<PhotoModePopup>(stage.View.TopPopup);
        stage.Look.Picture("photo-mode");
        popup.Shutter.Click();
        stage.Look.Frames(30);
        popup.Discard.Click();
        popup.Shutter.Click();
        stage.Look.Frames(30);
        stage.Look.Show("photo-preview");
        Assert.Null(desktop.CopiedPicture);
        popup.Share.Click();
        Patience.Await(() => desktop.CopiedPicture != null, () => stage.Look.Frames(1));
        stage.Look.Frames(30);
        stage.Look.Show("photo-taken");

        var file = Assert.Single(Directory.GetFiles(NativeSharing.Folder, "*.png"));
        Assert.Equal(desktop.CopiedPicture, File.ReadAllBytes(file));
        // This stage has no town, so nothing is left without the interface.
        var photo = Texture.FromEncoded(desktop.CopiedPicture)!.Pixels;
        Assert.False(photo.ContainsAnyExcept(photo[0]));

        toggle.Button.Click();
        stage.Look.Frames(30);
        Assert.Null(stage.View.TopPopup);
    }
}
