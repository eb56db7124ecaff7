using System.Numerics;

namespace Harborside.Engine.Tests;

[Collection("Window")]
public sealed class ImageTests
{
    [Theory]
    [InlineData(100, 2, 6)]
    [InlineData(4, 1, 3)]
    public void Only_the_centre_of_a_sprite_with_a_border_is_stretched(int width, int left, int right)
    {
        using var window = new Offscreen();
        var screen = new SceneObject("Screen", new UIRect(), window.Root);
        screen.Add(new Canvas { Camera = window.Camera });
        var texture = new Texture(16, 8, isSmooth: false);
        for (var pixel = 0; pixel < texture.Pixels.Length; pixel++)
            texture.Pixels[pixel] = (pixel % 16) switch { < 2 => 0xFF0000FF, >= 10 => 0xFF00FF00, _ => 0xFFFF0000 };
        texture.Change(0, 0, 16, 8);
        var area = new SceneObject("Area", new UIRect { Size = new Vector2(width, 60) }, screen);
        area.Add(new Image { Sprite = new Sprite(texture) { Border = new Insets(Left: 2, Right: 6, Bottom: 2, Top: 1) } });
        var row = window.Show(frames: 3);
        var colours = Enumerable.Range(50 - (width / 2), width).Select(x => row.At(x, 30)).ToList();
        Assert.Equal((left, right), (colours.Count(colour => colour == 0xFF0000), colours.Count(colour => colour == 0x00FF00)));
        Assert.Equal(width > 8 ? width - 8 : 0, colours.Count(colour => colour == 0x0000FF));
    }
}
