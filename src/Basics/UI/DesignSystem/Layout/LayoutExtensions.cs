using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Methods to set the size and position of a view in the same expression that creates it.</summary>
public static class LayoutExtensions
{
    /// <summary>Sets the width.</summary>
    public static T Wide<T>(this T view, float width)
        where T : Component
    {
        var placement = Placement.Of(view);
        (placement.MinWidth, placement.PreferredWidth) = (width, width);
        return view;
    }

    /// <summary>Sets the height.</summary>
    public static T High<T>(this T view, float height)
        where T : Component
    {
        var placement = Placement.Of(view);
        (placement.MinHeight, placement.PreferredHeight) = (height, height);
        return view;
    }

    /// <summary>Sets the height, but allows less if there isn't enough room. For lists that scroll.</summary>
    public static T HighAtMost<T>(this T view, float height)
        where T : Component
    {
        var placement = Placement.Of(view);
        (placement.MinHeight, placement.PreferredHeight) = (0, height);
        return view;
    }

    /// <summary>Sets the minimum width.</summary>
    public static T AtLeast<T>(this T view, float width)
        where T : Component
    {
        Placement.Of(view).MinWidth = width;
        return view;
    }

    /// <summary>Makes a view at least as wide as another one, for example for two buttons side by side.</summary>
    public static T AsWideAs<T>(this T view, Component other)
        where T : Component
    {
        view.Object.Add(new ReferenceLayoutElement(other));
        return view;
    }

    /// <summary>Lets a view fill the free space of its row or column, or a share of it.</summary>
    public static T Grow<T>(this T view, float share = 1)
        where T : Component
    {
        Placement.Of(view).Share = share;
        return view;
    }

    /// <summary>Sets the vertical alignment in a row, or the horizontal alignment in a column.</summary>
    public static T Align<T>(this T view, CrossAlignment across)
        where T : Component
    {
        Placement.Of(view).Alignment = across;
        return view;
    }

    public static T Centred<T>(this T view)
        where T : Component =>
        view.Align(UI.CrossAlignment.Middle);

    public static T ToStart<T>(this T view)
        where T : Component =>
        view.Align(UI.CrossAlignment.Start);

    public static T ToEnd<T>(this T view)
        where T : Component =>
        view.Align(UI.CrossAlignment.End);

    /// <summary>
    /// Adds a view on top of another one, without changing its layout. The centre of the new view is on a point from (0, 0) in the upper
    /// left to (1, 1), plus an offset.
    /// </summary>
    public static T With<T>(this T view, Component sign, float x, float y, float right = 0, float down = 0)
        where T : Component =>
        view.AddPinned(sign, new Pin(new Vector2(x, y)) { Offset = new Vector2(right, down) });

    /// <summary>
    /// Adds a view inside a screen, aligned to its edges: (0, 0) is the upper left corner, (0.5, 1) the middle of the lower edge. An offset
    /// can be added.
    /// </summary>
    public static T Over<T>(this T screen, Component view, float x, float y, float right = 0, float down = 0)
        where T : Component =>
        screen.AddPinned(view, new Pin(new Vector2(x, y)) { Hold = new Vector2(x, y), Offset = new Vector2(right, down) });

    /// <summary>
    /// Adds a view inside another one, at fixed distances from its edges. Left and right are swapped in right-to-left languages.
    /// </summary>
    public static T Lay<T>(this T ground, Component view, Insets edges)
        where T : Component
    {
        view.Object.Add(new Edges(edges));
        view.Object.SetParent(ground.Object);
        return ground;
    }

    private static T AddPinned<T>(this T view, Component added, Pin pin)
        where T : Component
    {
        Placement.Of(added).IgnoresLayout = true;
        added.Object.Add(pin);
        added.Object.SetParent(view.Object);
        return view;
    }
}
