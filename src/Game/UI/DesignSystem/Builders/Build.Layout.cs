using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>
/// The builders of all screens. They nest like the picture that they make, and every one returns the component that stands for
/// what it built, so that a view can keep it.
/// </summary>
public static partial class Build
{
    /// <summary>The only distances: inside a group, between things, between groups, from the frame.</summary>
    public const float Tight = 8, Near = 16, Far = 24, Edge = 40;

    /// <summary>No card is narrower.</summary>
    public const float CardWidth = 264;

    public static Stack Row(float gap, params ReadOnlySpan<Component?> views) =>
        Fill(New("Row").Add(new Stack(Axis.Horizontal, gap)), views);

    public static Stack Column(float gap, params ReadOnlySpan<Component?> views) =>
        Fill(New("Column").Add(new Stack(Axis.Vertical, gap)), views);

    /// <summary>As many columns as their height asks for.</summary>
    public static Columns Columns(float gap, params ReadOnlySpan<Component?> views) =>
        Fill(New("Columns").Add(new Columns(gap)), views);

    /// <summary>Equal cells. Where the window is narrow there are fewer columns.</summary>
    public static EqualCellGrid Grid(int columns, float gap, params ReadOnlySpan<Component?> views) => Grid(columns, gap, CardWidth, views);

    public static EqualCellGrid Grid(int columns, float gap, float leastWidth, params ReadOnlySpan<Component?> views) =>
        Fill(New("Grid").Add(new EqualCellGrid(columns, gap, leastWidth)), views);

    /// <summary>Equal cells in as many columns or rows as their view says.</summary>
    public static FlowGridLayoutGroup FlowGrid(Vector2 cellSize, float gap) => New("Grid").Add(new FlowGridLayoutGroup(cellSize, gap));

    /// <summary>Pushes its neighbours apart.</summary>
    public static Placement Spring() => New("Spring").Add(new Placement { Share = 1 });

    public static Placement Gap(float size) =>
        New("Gap").Add(new Placement { MinWidth = size, PreferredWidth = size, MinHeight = size, PreferredHeight = size });

    /// <summary>A painted ground around a view.</summary>
    public static PaddingBox Framed(SurfaceStyle surface, Component? view, Insets padding)
    {
        var frame = New("Frame");
        frame.Add(new Surface(surface));
        return Fill(frame.Add(new PaddingBox(padding)), view);
    }

    /// <summary>Around a view that a layout scales: the view itself is free to jump for joy.</summary>
    internal static PaddingBox Whole(Component view) => Fill(New("Whole").Add(new PaddingBox(default)), view);

    internal static SceneObject New(string name) => new(name, new UIRect());

    private static T Fill<T>(T group, params ReadOnlySpan<Component?> views)
        where T : Component
    {
        foreach (var view in views)
            view?.Object.SetParent(group.Object);
        return group;
    }
}
