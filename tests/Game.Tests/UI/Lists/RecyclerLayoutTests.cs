using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.UI;

public sealed class RecyclerLayoutTests : IDisposable
{
    private static readonly Vector2 Window = new(500, 400);

    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Lines_run_across_the_scroll_direction()
    {
        var layout = new RecyclerLayout { Columns = 2, Spacing = new(10) };
        var boxes = Boxes((100, 100), (100, 100), (100, 100), (100, 100), (100, 100));
        var down = layout.CalculateLayout(boxes, Window);
        Assert.Equal((new Vector2(210, 320), new Vector2(0.5f, 1)), (down.Size, down.Anchor));
        Assert.Equal([new(0, 220), new(110, 220), new(0, 110), new(110, 110), new(0, 0)], down.LayoutElements.Select(place => place.Min));

        var inColumns = (layout with { LayoutDirection = LayoutDirection.TopToBottom }).CalculateLayout(boxes, Window);
        Assert.Equal([new(0, 220), new(0, 110), new(0, 0), new(110, 220), new(110, 110)], inColumns.LayoutElements.Select(place => place.Min));

        var sideways = (layout with { ScrollDirection = Axis.Horizontal }).CalculateLayout(boxes, Window);
        Assert.Equal((new Vector2(320, 210), new Vector2(0, 0.5f)), (sideways.Size, sideways.Anchor));
        Assert.Equal([new(0, 110), new(0, 0), new(110, 110), new(110, 0), new(220, 110)], sideways.LayoutElements.Select(place => place.Min));
    }

    [Fact]
    public void Small_elements_are_aligned_in_their_cells_or_fill_them()
    {
        var layout = new RecyclerLayout { Columns = 2, Padding = new Insets(20, 1, 30, 4), ElementAlignment = TextAnchor.UpperLeft };
        var boxes = Boxes((100, 50), (60, 80));
        Assert.Equal([new Rect(20, 31, 100, 50), new Rect(120, 1, 60, 80)], layout.CalculateLayout(boxes, Window).LayoutElements);
        layout = layout with { ForceExpand = true };
        Assert.Equal([new Rect(20, 1, 225, 80), new Rect(245, 1, 225, 80)], layout.CalculateLayout(boxes, Window).LayoutElements);
    }

    [Fact]
    public void Few_elements_keep_their_width_in_a_shorter_line_that_is_centred()
    {
        var layout = new RecyclerLayout { Columns = 4, Spacing = new(20), ForceExpand = true, ContentAlignment = TextAnchor.UpperCenter };
        var few = layout.CalculateLayout(Boxes((80, 50), (80, 50)), Window);
        Assert.Equal((new Vector2(240, 50), new Vector2(0.5f, 1)), (few.Size, few.Anchor));
        Assert.Equal([new Rect(0, 0, 110, 50), new Rect(130, 0, 110, 50)], few.LayoutElements);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 3)]
    [InlineData(9, 4)]
    public void Line_has_as_many_elements_as_fit_up_to_the_number_of_columns(int columns, int inFirstLine)
    {
        var boxes = Boxes([.. Enumerable.Repeat((110f, 50f), 12)]);
        var places = new RecyclerLayout { Columns = columns, Spacing = new(20) }.CalculateLayout(boxes, Window).LayoutElements;
        Assert.Equal(inFirstLine, places.Count(place => place.Y == places[0].Y));
    }

    private static Box[] Boxes(params (float Width, float Height)[] sizes) =>
        [.. sizes.Select(size => new Box(new Vector2(size.Width, size.Height)))];

    private readonly record struct Box(Vector2 Size) : IRecyclerElement;
}
