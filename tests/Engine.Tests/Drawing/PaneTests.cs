/*
 * Checks on a 160 by 96 offscreen window that a pane textured with Texture.Behind shows what lies
 * below it, keeps that picture once nothing has changed for a while, and renews it when something
 * else is drawn there. One test goes through these states in order, so each step relies on the
 * frames shown before it.
 */
using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>Behind a window the town is out of focus, and soon stays as it was.</summary>
[Collection("Window")]
public sealed class PaneTests
{
    private const int Width = 160;
    private const int Height = 96;
    private const int UntilStill = 40;

    private static readonly Colour Red = new(1, 0, 0), Green = new(0, 1, 0);

    [Fact]
    public void Only_what_lies_upon_a_pane_is_drawn_until_something_else_lies_behind_it()
    {
        using var screen = new Offscreen(Width, Height);
        var ground = AddRectangle(screen, SortingLayer.Background, Width, Height, Red);
        var pane = AddRectangle(screen, SortingLayer.Icons, Width, Height, Colour.White);
        pane.Texture = Texture.Behind;
        var note = AddRectangle(screen, SortingLayer.Interface, 16, 16, Green);
        screen.Show(frames: 2);
        // The ground now ends at x = 80, so (150, 8) turns black only if the pane still follows
        // it.
        SetMesh(ground, Width / 2, Height, Red);
        var gone = screen.Show(frames: 2);
        Assert.Equal([0xFF0000u, 0x000000u, 0x00FF00u], [gone.At(40, 48), gone.At(150, 8), gone.At(8, 8)]);
        SetMesh(ground, Width, Height, Red);
        screen.Show(UntilStill);

        SetMesh(ground, Width, Height, Green);
        note.Transform.Position = new Vector3(80, 40, 0);
        // The pane keeps the red of the old ground, though the ground itself is green by now. Only
        // the note above it has moved, to x = 80 to 96 and y = 40 to 56.
        var behindPane = screen.Show(frames: 2);
        Assert.Equal([0xFF0000u, 0xFF0000u, 0x00FF00u], [behindPane.At(8, 8), behindPane.At(150, 90), behindPane.At(88, 48)]);

        // Another window opens below it.
        var window = AddRectangle(screen, SortingLayer.Weather, 80, Height, Red);
        // Green at (150, 90), beside the new window, shows that one frame renewed the whole
        // picture behind the pane.
        var behindBoth = screen.Show();
        Assert.Equal([0xFF0000u, 0x00FF00u], [behindBoth.At(8, 8), behindBoth.At(150, 90)]);

        screen.Show(UntilStill);
        (pane.IsEnabled, window.IsEnabled) = (false, false);
        Assert.Equal(0x00FF00u, screen.Show().At(8, 8));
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
        // The corners run clockwise from the lower left one, which lies at the object's position.
        rectangle.SetMesh(
        [
            new Vertex(Vector2.Zero, Vector2.Zero, rgba), new Vertex(new Vector2(0, height), Vector2.UnitY, rgba),
            new Vertex(new Vector2(width, height), Vector2.One, rgba), new Vertex(new Vector2(width, 0), Vector2.UnitX, rgba),
        ]);
    }
}
