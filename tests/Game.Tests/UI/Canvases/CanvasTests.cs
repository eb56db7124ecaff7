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
    public void Interface_scales_with_the_height_of_the_window(int width, int height, float scale)
    {
        var scaler = new QVBCanvasScaler(new Canvas());
        Assert.Equal(scale, scaler.GetScale(new Vector2(width, height), 96), 3);
    }

    [Fact]
    public void Interface_is_a_little_smaller_on_large_screens()
    {
        var scaler = new QVBCanvasScaler(new Canvas()) { UIScaleMode = ScaleMode.ScaleWithDPIScreenSize };
        Assert.Equal(1, scaler.GetScale(new Vector2(1920, 1080), 480), 3);
        Assert.Equal(1 - (4.51f * 0.025f), scaler.GetScale(new Vector2(1920, 1080), 150), 3);
    }

    [Theory]
    [InlineData(96, 5, 9)]
    [InlineData(420, 13, 41)]
    [InlineData(480, 15, 47)]
    public void Drag_threshold_grows_with_the_density_of_the_screen(float density, float pixels, float pixelsWithMap) =>
        Assert.Equal(
            (pixels, pixelsWithMap),
            (DynamicDragThresholdEventSystem.Of(density, hasMap: false), DynamicDragThresholdEventSystem.Of(density, hasMap: true)));

    [Fact]
    public void Small_buttons_can_be_clicked_a_little_beside_them()
    {
        using var stage = new UITestWindow(1920, 1080);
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
    public void Area_of_the_HUD_respects_the_safe_area_and_the_widest_aspect_ratio()
    {
        using var stage = new UITestWindow(1000, 540);
        stage.Root.Add(new RootCanvas(stage.Root.Get<Canvas>()!));
        var area = new SceneObject("Free", new UIRect(), stage.Root).Add(new SafeAreaRect
        {
            Margins = new Insets(20, 0, 0, 0),
            MaxAspect = SafeAreaRect.MaxHUDAspect,
        });
        stage.Frames(1);
        Assert.Equal(stage.Root.Rect.Size, area.Object.Rect.Size);

        stage.Application.Screen.Set(new Vector2(1000, 540), safeArea: new Insets(40, 0, 10, 0));
        stage.Frames(1);
        Assert.Equal(new Insets(47, 0, 17, 0), area.AdjustedSafeAreaMargins);

        // A view at the right edge comes from outside the screen.
        var button = new SceneObject("Button", new UIRect(), area.Object);
        button.Add(new Tweener(new EdgeTweener(new Vector2(130, 0)).Over(1))).Play();
        Assert.Equal(new Vector2(147, 0), button.Rect.Shift);

        stage.Application.Screen.Set(new Vector2(2592, 1080));
        stage.Frames(1);
        Assert.Equal(2376, area.Object.Rect.Size.X);
    }
}
