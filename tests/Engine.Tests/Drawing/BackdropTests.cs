/*
 * Draws a few plain rectangles off screen and reads single pixels to tell whether the blurred
 * backdrop shows the current ground or an older one. The ground is at the back, the backdrop
 * covers it, and a popup is in front. The test changes the ground before and after the backdrop
 * freezes, then adds a second popup behind the backdrop, which must update it. Each step builds on
 * the picture of the step before.
 */
using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>Checks that the town behind a popup is blurred, and isn't updated any more after a short time.</summary>
[Collection("Window")]
public sealed class BackdropTests
{
    private const int Width = 160;
    private const int Height = 96;
    /// <summary>
    /// More frames than the backdrop needs to freeze.
    /// </summary>
    private const int FramesUntilFrozen = 40;

    private static readonly Colour Red = new(1, 0, 0), Green = new(0, 1, 0);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Frozen_backdrop_is_only_updated_when_another_popup_opens_behind_it(bool hasGpu)
    {
        using var screen = new Offscreen(Width, Height);
        var device = screen.Application.Window!.GraphicsDevice;
        // Caching differs with and without a GPU, but the pixels must be the same.
        device.HasGpu = hasGpu;
        var ground = AddRectangle(screen, SortingLayer.Background, Width, Height, Red);
        var backdrop = AddRectangle(screen, SortingLayer.Icons, Width, Height, Colour.White);
        backdrop.Texture = Texture.BlurredBackdrop;
        var popup = AddRectangle(screen, SortingLayer.Interface, 16, 16, Green);
        screen.Show(frames: 2);
        // The ground now ends at x = 80. The backdrop is still new and follows, so the right side
        // turns black. The pixels are far from that edge, where the blur would mix colours.
        SetMesh(ground, Width / 2, Height, Red);
        var halfRemoved = screen.Show(frames: 2);
        Assert.Equal([0xFF0000u, 0x000000u, 0x00FF00u], [halfRemoved.At(40, 48), halfRemoved.At(150, 8), halfRemoved.At(8, 8)]);
        SetMesh(ground, Width, Height, Red);
        // The full red ground is what the backdrop keeps when it freezes.
        screen.Show(FramesUntilFrozen);

        SetMesh(ground, Width, Height, Green);
        popup.Transform.Position = new Vector3(80, 40, 0);
        var frozen = screen.Show(frames: 2);
        // The ground is green by now, but the backdrop stays red, even at (8, 8), which the popup
        // has just left. The popup itself isn't frozen, and covers (88, 48) from its new position.
        Assert.Equal([0xFF0000u, 0xFF0000u, 0x00FF00u], [frozen.At(8, 8), frozen.At(150, 90), frozen.At(88, 48)]);

        // Another popup opens behind the first one.
        var otherPopup = AddRectangle(screen, SortingLayer.Weather, 80, Height, Red);
        var behindBoth = screen.Show();
        // The left half is the new popup, and the green on the right shows that the ground was
        // drawn again too.
        Assert.Equal([0xFF0000u, 0x00FF00u], [behindBoth.At(8, 8), behindBoth.At(150, 90)]);

        screen.Show(FramesUntilFrozen);
        (backdrop.IsEnabled, otherPopup.IsEnabled) = (false, false);
        // Without the backdrop, the ground must be visible directly and up to date.
        Assert.Equal(0x00FF00u, screen.Show().At(8, 8));

        screen.Show(frames: 100);
        // White stands for a layer without a picture of its own. With a GPU, all layers have given
        // theirs up after a while without changes; without one, at least one is kept.
        Assert.Equal(hasGpu, Array.TrueForAll(device.CachedLayers, static layer => layer.Texture == Texture.White));
    }

    private static MeshRenderer AddRectangle(Offscreen screen, SortingLayer layer, float width, float height, Colour colour)
    {
        var rectangle = new SceneObject("Rectangle", screen.Root).Add(new MeshRenderer { SortingLayer = layer });
        SetMesh(rectangle, width, height, colour);
        return rectangle;
    }

    private static void SetMesh(MeshRenderer rectangle, float width, float height, Colour colour)
    {
        var rgba = colour.ToRgba();
        // The texture coordinates go from 0 to 1 whatever the size, so the backdrop's texture is
        // stretched over the whole rectangle.
        rectangle.SetMesh(
        [
            new Vertex(Vector2.Zero, Vector2.Zero, rgba), new Vertex(new Vector2(0, height), Vector2.UnitY, rgba),
            new Vertex(new Vector2(width, height), Vector2.One, rgba), new Vertex(new Vector2(width, 0), Vector2.UnitX, rgba),
        ]);
    }
}
