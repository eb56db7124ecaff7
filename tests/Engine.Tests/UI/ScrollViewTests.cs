using System.Numerics;

namespace Harborside.Engine.Tests;

/// <summary>A vertical list (content 400, viewport 200) that contains a horizontal one, which contains a button.</summary>
public sealed class ScrollViewTests : IDisposable
{
    private readonly Headless _game = new();
    private readonly ScrollView _list;
    private readonly ScrollView _strip;
    private int _clicks;

    public ScrollViewTests()
    {
        _game.Application.Screen.Set(new Vector2(200, 200));
        var camera = _game.Root.Add(new Camera { HalfHeight = 100 });
        _game.Root.Add(new Raycaster(camera));
        var screen = new SceneObject("Screen", new UIRect(), _game.Root);
        screen.Add(new Canvas { Camera = camera });
        _list = AddView(screen, new Vector2(200), new Vector2(200, 400));
        _strip = AddView(_list.Content.Object, new Vector2(200), new Vector2(400, 200));
        (_strip.IsHorizontal, _strip.IsVertical) = (true, false);
        var button = new SceneObject("Button", new UIRect { Size = new(400, 200) }, _strip.Content.Object);
        button.Add(new Image { CatchesPointer = true });
        button.Add(new Button()).Clicked += () => _clicks++;
        _game.Frames(3);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 60, 0, 30)]
    [InlineData(-60, 5, -30, 0)]
    public void Drag_scrolls_the_view_that_scrolls_in_its_direction(float x, float y, float strip, float list)
    {
        Drag(new Vector2(x, y));
        Assert.Equal((strip, list, 0), (_strip.Content.AnchoredPosition.X, _list.Content.AnchoredPosition.Y, _clicks));
    }

    [Fact]
    public void Short_drag_counts_as_a_click_where_nothing_can_be_scrolled()
    {
        (_strip.Content.Size, _list.Content.Size) = (new Vector2(200), new Vector2(200));
        _game.Frames(1);
        Drag(new Vector2(-12, 5));
        Assert.Equal((Vector2.Zero, Vector2.Zero, 1), (_strip.Content.AnchoredPosition, _list.Content.AnchoredPosition, _clicks));
    }

    [Fact]
    public void Drag_ends_when_the_view_is_locked()
    {
        Drag(new Vector2(0, 60), onBegun: () => _list.TakesPointers = false);
        Assert.Equal(0, _list.Content.AnchoredPosition.Y);
    }

    private static ScrollView AddView(SceneObject parent, Vector2 window, Vector2 content)
    {
        var corner = new Vector2(0, 1);
        var view = new SceneObject("View", new UIRect { AnchorMin = corner, AnchorMax = corner, Pivot = corner, Size = window }, parent).Add(new ScrollView());
        view.Content.AnchorMin = corner;
        view.Content.AnchorMax = corner;
        view.Content.Pivot = corner;
        view.Content.Size = content;
        return view;
    }

    private void Drag(Vector2 way, Action? onBegun = null)
    {
        var from = new Vector2(100);

        // The drag begins with the first move event, so the views scroll only by the second half.
        foreach (var (kind, share) in new[]
        {
            (InputKind.PointerDown, 0f), (InputKind.PointerMove, 0.5f), (InputKind.PointerMove, 1), (InputKind.PointerUp, 1),
        })
        {
            _game.Application.Input.Add(new InputEvent(kind) { Position = from + (way * share), Button = PointerButton.Left });
            _game.Application.RunFrame();
            if (share == 0.5f)
                onBegun?.Invoke();
        }
    }
}
