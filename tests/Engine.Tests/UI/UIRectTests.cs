using System.Numerics;

namespace Harborside.Engine.Tests;

public sealed class UIRectTests : IDisposable
{
    private readonly Headless _game = new();
    private readonly UIRect _screen = new() { Size = new(1920, 1080), Pivot = Vector2.Zero };

    public UIRectTests() => _ = new SceneObject("screen", _screen, _game.Root);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Stretched_rectangle_follows_its_parent_at_once()
    {
        var window = new UIRect();
        var watcher = new SceneObject("window", window, _screen.Object).Add(new Watcher());
        window.Fill(new Insets(10, 20, 30, 40));
        Assert.Equal(new Rect(10, 20, 1880, 1020), window.GetWorldRect());

        var changes = watcher.Changes;
        _screen.Size = new(1000, 500);
        Assert.Equal(new Rect(10, 20, 960, 440), window.GetWorldRect());
        Assert.Equal(changes + 1, watcher.Changes);
    }

    [Fact]
    public void Position_of_a_rectangle_follows_its_anchor_and_pivot()
    {
        var corner = new UIRect
        {
            AnchorMin = Vector2.One,
            AnchorMax = Vector2.One,
            Pivot = Vector2.One,
            Size = new(200, 100),
            AnchoredPosition = new(-24, -24),
        };
        _ = new SceneObject("corner", corner, _screen.Object);
        Assert.Equal(new Rect(1696, 956, 200, 100), corner.GetWorldRect());

        corner.Position = new Vector3(500, 400, 0);
        Assert.Equal(new Rect(300, 300, 200, 100), corner.GetWorldRect());
    }

    [Fact]
    public void Mesh_is_rebuilt_when_the_pivot_changes()
    {
        var balloon = new UIRect { Size = new(400, 100), Pivot = Vector2.Zero };
        var ground = new SceneObject("balloon", balloon, _screen.Object).Add(new Image());
        ground.Refresh(pixelsPerUnit: 1);
        balloon.Pivot = Vector2.One;
        Assert.True(ground.HasChanged);
    }

    private sealed class Watcher : Component
    {
        public int Changes { get; private set; }

        protected internal override void OnSizeChanged() => Changes++;
    }
}
