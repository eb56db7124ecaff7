using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class CanvasTests
{
    [Theory]
    [InlineData(1920, 1080, 1)]
    [InlineData(3840, 2160, 2)]
    [InlineData(1024, 768, 0.711f)]
    [InlineData(800, 400, 0.6f)]
    public void The_interface_keeps_its_proportion_to_the_height_of_the_window(int width, int height, float scale)
    {
        var scaler = new QVBCanvasScaler(new Canvas());
        Assert.Equal(scale, scaler.GetScale(new Vector2(width, height), 96), 3);
    }

    [Fact]
    public void Large_screens_have_a_little_more_room()
    {
        var scaler = new QVBCanvasScaler(new Canvas()) { UIScaleMode = ScaleMode.ScaleWithDPIScreenSize };
        Assert.Equal(1, scaler.GetScale(new Vector2(1920, 1080), 480), 3);
        Assert.Equal(1 - (4.51f * 0.025f), scaler.GetScale(new Vector2(1920, 1080), 150), 3);
    }

    [Theory]
    [InlineData(72, 7)]
    [InlineData(96, 9)]
    [InlineData(480, 47)]
    public void Fingers_may_tremble_equally_far_on_every_screen(float density, float pixels) =>
        Assert.Equal(pixels, DragThreshold.Of(density));

    [Fact]
    public void Fingers_find_small_buttons()
    {
        using var stage = new LookStage(1920, 1080);
        var (button, clicks) = (Build.IconButton("plus", size: 44), 0);
        button.Clicked += () => clicks++;
        stage.Put(button, 100, 100, 44, 44);
        stage.Application.Screen.Set(new Vector2(1920, 1080), density: 240);
        stage.Frames(1);
        foreach (var distance in new[] { 20, 34, 38 })
            stage.Press(new Vector2(122 + distance, 1080 - 122));
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void What_the_device_covers_stays_free_beyond_the_margins_of_the_design()
    {
        using var stage = new LookStage(1000, 540);
        stage.Root.Add(new RootCanvas(stage.Root.Get<Canvas>()!));
        var area = new SceneObject("Free", new UIRect(), stage.Root).Add(new SafeAreaRect
        {
            Margins = new Insets(20, 0, 0, 0),
            WidestAspect = SafeAreaRect.WidestHUD,
        });
        stage.Frames(1);
        Assert.Equal(stage.Root.Rect.Size, area.Object.Rect.Size);

        stage.Application.Screen.Set(new Vector2(1000, 540), safeArea: new Insets(40, 0, 10, 0));
        stage.Frames(1);
        Assert.Equal(new Insets(47, 0, 17, 0), area.AdjustedSafeAreaMargins);

        stage.Application.Screen.Set(new Vector2(2592, 1080));
        stage.Frames(1);
        Assert.Equal(2376, area.Object.Rect.Size.X);
    }
}
