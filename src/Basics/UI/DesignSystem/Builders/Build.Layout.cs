using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// Creates the UI of all screens. The calls can be nested, like the views that they create. Each returns the main component of what it has
/// created, so that the caller can use it later.
/// </summary>
public static partial class Build
{
    /// <summary>The standard distances: inside a group, between views, between groups, and from the frame of a popup.</summary>
    public const float Tight = 8, Near = 16, Far = 24, Edge = 40;

    /// <summary>The minimum width of a card.</summary>
    public const float CardWidth = 264;

    public static Stack Row(float gap, params ReadOnlySpan<Component?> views) =>
        Fill(New("Row").Add(new Stack(Axis.Horizontal, gap)), views);

    public static Stack Column(float gap, params ReadOnlySpan<Component?> views) =>
        Fill(New("Column").Add(new Stack(Axis.Vertical, gap)), views);

    /// <summary>Arranges views below each other, in as many columns as the available height requires.</summary>
    public static Columns Columns(float gap, params ReadOnlySpan<Component?> views) =>
        Fill(New("Columns").Add(new Columns(gap)), views);

    /// <summary>A grid of equal cells. In narrow windows it has fewer columns.</summary>
    public static EqualCellGrid Grid(int columns, float gap, params ReadOnlySpan<Component?> views) => Grid(columns, gap, CardWidth, views);

    public static EqualCellGrid Grid(int columns, float gap, float leastWidth, params ReadOnlySpan<Component?> views) =>
        Fill(New("Grid").Add(new EqualCellGrid(columns, gap, leastWidth)), views);

    /// <summary>A grid of equal cells with a fixed number of columns or rows.</summary>
    public static FlowGridLayoutGroup FlowGrid(Vector2 cellSize, float gap) =>
        New("Grid").Add(new FlowGridLayoutGroup { CellSize = cellSize, Spacing = new Vector2(gap) });

    /// <summary>Fills the free space in a row or column, and so pushes its neighbours apart.</summary>
    public static Placement Spring() => New("Spring").Add(new Placement { Share = 1 });

    public static Placement Gap(float size) =>
        New("Gap").Add(new Placement { MinWidth = size, PreferredWidth = size, MinHeight = size, PreferredHeight = size });

    /// <summary>Puts a background behind a view.</summary>
    public static PaddingBox Framed(SurfaceStyle surface, Component? view, Insets padding)
    {
        var frame = New("Frame");
        frame.Add(new Surface(surface));
        return Fill(frame.Add(new PaddingBox(padding)), view);
    }

    /// <summary>Wraps a view whose size or scale a layout controls, so that the view itself can be animated.</summary>
    internal static PaddingBox InWrapper(Component view) => Fill(New("Whole").Add(new PaddingBox(default)), view);

    internal static SceneObject New(string name) => new(name, new UIRect());

    internal static T Fill<T>(T group, params ReadOnlySpan<Component?> views)
        where T : Component
    {
        foreach (var view in views)
            view?.Object.SetParent(group.Object);
        return group;
    }
}
