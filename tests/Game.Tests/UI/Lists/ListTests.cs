using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

/// <summary>
/// A list of a thousand rows, each 92 high, in a viewport of 800. A row is also visible if only its edge is in the margin around the viewport.
/// </summary>
public sealed class ListTests : IDisposable
{
    private readonly UITestWindow _stage = new(1000, 1080);
    private readonly SampleList _list = SampleList.Create();

    public ListTests()
    {
        _stage.Put(_list, 0, 140, 1000, 800);
        _list.Initialize(SampleList.Cities(1000));
        _stage.Frames(2);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Only_visible_rows_have_views_and_views_are_reused()
    {
        Assert.Equal(Enumerable.Range(1, 9), _list.Shown);
        for (var step = 0; step <= 100; step++)
            _list.Position = new Vector2(0, 1 - (step / 100f));
        Assert.Equal(Enumerable.Range(992, 9), _list.Shown);
        Assert.InRange(_list.Content.Object.Children.Count, 9, 10);
    }

    [Fact]
    public void Mouse_wheel_dragging_and_scroll_bar_move_the_list()
    {
        Send(InputKind.Wheel, new Vector2(300, 500), -1);
        _stage.Frames(30);
        Assert.Equal(120, _list.Content.AnchoredPosition.Y, 3);

        Drag(new Vector2(300, 300), new Vector2(300, 380));
        _stage.Frames(2);
        Assert.InRange(_list.Content.AnchoredPosition.Y, 200, 300);

        var bar = _stage.Root.GetInChildren<ScrollBar>().Single();
        var handle = _stage.Camera.WorldToScreen(new Vector3(bar.Handle.GetWorldRect().Centre, 0));
        Drag(handle, handle - new Vector2(0, 1000));
        _stage.Frames(60);
        Assert.Equal(Vector2.Zero, _list.Position);
    }

    [Fact]
    public void List_follows_the_fingers_on_a_touchpad_if_the_system_scrolls_so()
    {
        _stage.Application.Input.Add(new InputEvent(InputKind.Wheel) { Position = new Vector2(300, 500), Amount = 1, IsNatural = true });
        _stage.Frames(30);
        Assert.Equal(120, _list.Content.AnchoredPosition.Y, 3);
    }

    [Fact]
    public void Horizontal_list_begins_at_the_other_side_when_the_text_direction_changes()
    {
        var row = Build.Scrolled(new SampleList
        {
            Template = SampleList.Row.Template,
            Layout = new RecyclerLayout { ScrollDirection = Axis.Horizontal },
        });
        _stage.Put(row, 0, 0, 1000, 120);
        row.Initialize(SampleList.Cities(20));
        _stage.Frames(2);
        var mask = row.Viewport.Object.Get<Mask>()!;
        Assert.Equal((0, new Vector2(0, Build.RowFade)), (row.Position.X, mask.Fade));

        Localization.CurrentCulture = Localization.AvailableCultures.Single(static culture => culture.ISOCode == "ar");
        _stage.Frames(2);
        Assert.Equal((1, new Vector2(Build.RowFade, 0)), (row.Position.X, mask.Fade));
        Assert.Equal([1, 2], row.Shown.Order());
    }

    [Fact]
    public void Arrows_are_visible_only_while_there_is_more_in_their_direction()
    {
        _list.WithArrows(184);
        _stage.Frames(2);
        var arrows = _stage.Root.GetInChildren<ScrollArrow>().ToList();
        Assert.Equal([false, true], arrows.Select(static arrow => arrow.Object.IsActive));
        _stage.Press(arrows[1]);
        _stage.Frames(30);
        Assert.Equal(184, _list.Content.AnchoredPosition.Y, 1);
        Assert.Equal([true, true], arrows.Select(static arrow => arrow.Object.IsActive));
        _list.Position = Vector2.Zero;
        Assert.Equal([true, false], arrows.Select(static arrow => arrow.Object.IsActive));
        _list.Initialize(SampleList.Cities(3));
        _stage.Frames(2);
        Assert.Equal([false, false], arrows.Select(static arrow => arrow.Object.IsActive));
    }

    [Fact]
    public void Arrow_stays_at_its_place_when_the_other_one_appears_so_that_repeated_clicks_scroll_on()
    {
        _list.WithArrows(184);
        _stage.Frames(2);
        var down = _stage.Root.GetInChildren<ScrollArrow>().Single(static arrow => arrow.Object.IsActive);
        var point = _stage.Camera.WorldToScreen(new Vector3(down.Object.Rect.GetWorldRect().Centre, 0)) - new Vector2(10, 0);
        for (var click = 1; click <= 3; click++)
        {
            _stage.Press(point);
            _stage.Frames(30);
            Assert.Equal(184 * click, _list.Content.AnchoredPosition.Y, 1);
        }
    }

    [Fact]
    public void Scroll_bar_of_a_horizontal_list_is_visible_only_while_it_moves()
    {
        var list = Build.Scrolled(new ScrollView { IsHorizontal = true, IsVertical = false });
        (list.Content.AnchorMax, list.Content.Size) = (list.Content.AnchorMin, new Vector2(3000, 80));
        _stage.Put(list, 0, 0, 900, 100);
        _stage.Frames(5);
        var bar = list.Object.GetInChildren<ScrollBar>().Single().Object.Get<CanvasGroup>()!;
        Assert.Equal((0, false), (bar.Alpha, bar.BlocksPointers));
        list.Glide(400);
        _stage.Frames(5);
        Assert.Equal((1, true), (bar.Alpha, bar.BlocksPointers));
        _stage.Frames(150);
        Assert.Equal((0, false), (bar.Alpha, bar.BlocksPointers));
    }

    [Fact]
    public void Scrolling_to_an_element_shows_it_at_the_lower_end()
    {
        Assert.Equal(500, _list.ScrollToElement(new SampleList.City(500))?.Rank);
        // The upper edge of the next row is visible in the margin of the mask.
        Assert.Equal(501, _list.Shown.Last());
        Assert.Equal(1000, _list.ScrollToElement(2000)?.Rank);
    }

    [Fact]
    public void Animated_scrolling_reports_its_end_unless_it_is_replaced()
    {
        var arrived = new List<int>();
        _list.ScrollToElementOverTime(100, 1, () => arrived.Add(100));
        _stage.Frames(1, 0.5);
        _list.ScrollToElementOverTime(200, 1, () => arrived.Add(200));
        _stage.Frames(1, 0.9);
        Assert.Empty(arrived);
        _stage.Frames(10);
        Assert.Equal([200], arrived);
        Assert.Equal(202, _list.Shown.Last());
        _list.ScrollToElementOverTime(0, 0, () => arrived.Add(0));
        Assert.Equal([200, 0], arrived);
    }

    [Fact]
    public void List_adapts_to_its_size_and_does_not_move_if_everything_fits()
    {
        _stage.Put(_list, 0, 140, 600, 500);
        _stage.Frames(2);
        Assert.Equal(Enumerable.Range(1, 6), _list.Shown);
        Assert.Equal(_list.Viewport.Size.X, _list.Content.Size.X);

        _list.Initialize(SampleList.Cities(2));
        _stage.Frames(1);
        Assert.Equal(92 + 8 + 92, _list.Object.GetLayoutSize(Axis.Vertical).Preferred);
        Assert.Equal(_list.Viewport.GetWorldRect().Centre, _list.Content.GetWorldRect().Centre);
        Assert.DoesNotContain(_stage.Root.GetInChildren<ScrollBar>(), bar => bar.IsLive);
        Drag(new Vector2(300, 300), new Vector2(300, 380));
        Assert.Equal(_list.Viewport.GetWorldRect().Centre, _list.Content.GetWorldRect().Centre);
    }

    [Fact]
    public void Arrangement_can_change_while_the_list_is_shown()
    {
        _stage.Root.Add(new RootCanvas(_stage.Root.Get<Canvas>()!));
        _stage.Application.Screen.Set(new Vector2(1000, 1080), safeArea: new Insets(0, 0, 0, 50));
        _list.Object.Add(new RecyclerScrollRectSafeAreaHandler<SampleList.Row, SampleList.City>(_list));
        _stage.Frames(2);
        Assert.True(_list.TryGetElementView(new SampleList.City(1), out var first));
        Assert.False(_list.TryGetElementView(new SampleList.City(500), out _));
        Assert.Equal(_list.Content.Size.Y - 50, first.Object.Rect.AnchoredPosition.Y + first.Object.Rect.Rect.Top);

        var height = _list.Content.Size.Y;
        _list.Layout = _list.Layout with { ForceExpand = false };
        _list.SetColumns(3);
        Assert.Equal(height, _list.Content.Size.Y);
        _stage.Put(_list, 0, 140, 3000, 800);
        _stage.Frames(2);
        Assert.InRange(_list.Content.Size.Y, height / 3, height / 2);
    }

    [Fact]
    public void Only_a_list_with_elements_can_scroll_to_one()
    {
        using var log = new LogCapture();
        _list.Deinitialize();
        Assert.Empty(_list.Shown);
        Assert.Null(_list.ScrollToElement(3));
        Assert.Equal(["Failed ScrollToElement, since this SampleList is not yet initialized!"], log.Take());
        _list.Initialize([]);
        Assert.Null(_list.ScrollToElement(3));
        Assert.Empty(log.Take());
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Send(InputKind.PointerDown, from);
        for (var step = 1; step <= 10; step++)
            Send(InputKind.PointerMove, Vector2.Lerp(from, to, step / 10f));
        Send(InputKind.PointerUp, to);
    }

    private void Send(InputKind kind, Vector2 position, float amount = 0)
    {
        _stage.Application.Input.Add(new InputEvent(kind) { Position = position, Button = PointerButton.Left, Amount = amount });
        _stage.Frames(1);
    }
}
