namespace Harborside.Engine.Tests;

[Collection("Window")]
public sealed class CanvasGroupTests
{
    [Fact]
    public void Translucent_group_shows_what_is_behind_it_but_not_its_own_hidden_parts()
    {
        using var window = new Offscreen();
        var screen = new SceneObject("Screen", new UIRect(), window.Root);
        screen.Add(new Canvas { Camera = window.Camera });
        var ground = AddArea(screen, new Colour(1, 0, 0));
        var group = new SceneObject("Group", new UIRect(), screen);
        group.Rect.Fill();
        group.Add(new CanvasGroup { Alpha = 0.6f });
        AddArea(group, new Colour(0, 1, 0));
        AddArea(group, new Colour(0, 0, 1));
        Assert.Equal(0x660099u, window.Show(frames: 3).At(50, 30));

        // Now only the changes are drawn.
        ground.Colour = new Colour(0, 1, 0);
        Assert.Equal(0x006699u, window.Show().At(50, 30));
    }

    [Fact]
    public void Translucent_group_can_be_prepared_while_another_camera_covers_it()
    {
        using var window = new Offscreen();
        var screen = new SceneObject("Screen", new UIRect(), window.Root);
        screen.Add(new Canvas { Camera = window.Camera });
        var group = new SceneObject("Group", new UIRect(), screen);
        group.Rect.Fill();
        var opacity = group.Add(new CanvasGroup());
        AddArea(group, new Colour(0, 1, 0));
        AddArea(group, new Colour(0, 0, 1));
        window.Show();
        opacity.Alpha = 0.6f;
        var cover = window.Application.Scenes.Persistent.Add(new SceneObject("Cover") { IsRenderRoot = true });
        cover.Add(new Camera { SortingOrder = 1, HidesOthers = true });
        window.Show();
        Assert.False(new WaitForScreenPictures(longestSeconds: 100).KeepWaiting);
    }

    [Fact]
    public void Single_graphic_takes_the_opacity_of_all_groups_around_it()
    {
        using var window = new Offscreen();
        var screen = new SceneObject("Screen", new UIRect(), window.Root);
        screen.Add(new Canvas { Camera = window.Camera });
        AddArea(screen, new Colour(1, 0, 0));
        var parent = screen;
        foreach (var alpha in new[] { 0.4f, 0.5f })
        {
            parent = new SceneObject("Group", new UIRect(), parent);
            parent.Rect.Fill();
            parent.Add(new CanvasGroup { Alpha = alpha });
        }
        AddArea(parent, new Colour(0, 0, 1));
        Assert.Equal(0xCC0033u, window.Show(frames: 3).At(50, 30));
    }

    private static Image AddArea(SceneObject parent, Colour colour)
    {
        var area = new SceneObject("Area", new UIRect(), parent);
        area.Rect.Fill();
        return area.Add(new Image { Colour = colour });
    }
}
