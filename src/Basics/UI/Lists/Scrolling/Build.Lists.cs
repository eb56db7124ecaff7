using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Build
{
    /// <summary>The width over which a horizontal list fades out where it continues.</summary>
    public const float RowFade = 64;

    // How far the mask is larger than the viewport, for shadows and badges at the edges of cards. In horizontal lists the last card may
    // also have a button there, and large amounts reach below their pictures.
    private const float ListMargin = 14, RowMargin = 28;

    private const float ArrowOffset = 34, BarWidth = 16;

    /// <summary>
    /// Makes a list scrollable. Vertical lists have a scroll bar at the side; horizontal ones have one below, which is visible only while
    /// they move.
    /// </summary>
    /// <param name="view">The list.</param>
    /// <param name="beyond">How far a horizontal list is visible beyond its viewport.</param>
    public static T Scrolled<T>(T view, float beyond = RowMargin)
        where T : ScrollView
    {
        var window = New("Window").Add(new Placement { Share = 1, Alignment = UI.CrossAlignment.Fill });
        var mask = window.Object.Add(new Mask
        {
            Margin = view.IsVertical ? Insets.All(ListMargin) : new Insets(beyond, RowMargin, beyond, RowMargin),
        });
        window.Object.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        view.Viewport = window.Object.Rect;
        if (view.IsVertical)
        {
            AddFade(view, isAtTop: true);
            AddFade(view, isAtTop: false);
        }
        if (view.IsVertical)
            return Row(Near, window, ScrollBar(view).Wide(BarWidth).Align(UI.CrossAlignment.Fill)).Object.Add(view);
        Row(0, window).Object.Add(view);
        view.Scrolled += () => FadeSides(view, mask);
        AddTemporaryScrollBar(view);
        return view;
    }

    /// <summary>Makes any view vertically scrollable.</summary>
    public static ScrollView Scrolled(Component view)
    {
        var scroll = Scrolled(new ScrollView());
        view.Object.SetParent(scroll.Content.Object);
        scroll.Content.Object.Add(new PaddingBox(default));
        scroll.Content.Object.Add(new SizeFitter { FitsHeight = true });
        return scroll;
    }

    /// <summary>Adds arrow buttons to a list: at both ends of a horizontal one, or below a vertical one.</summary>
    /// <param name="view">The list.</param>
    /// <param name="step">How far a click scrolls.</param>
    public static T WithArrows<T>(this T view, float step)
        where T : ScrollView
    {
        if (view.IsVertical)
        {
            // Neither arrow moves when the other one appears, because the next click at the same place would scroll back.
            AddArrow(view, ScrollArrow.Direction.Up, step, new Vector2(0.5f, 0), new Vector2(-ScrollArrow.Size - Tight, -ArrowOffset));
            AddArrow(view, ScrollArrow.Direction.Down, step, new Vector2(0.5f, 0), new Vector2(0, -ArrowOffset));
        }
        else
        {
            AddArrow(view, ScrollArrow.Direction.Left, step, new Vector2(0, 0.5f), Vector2.Zero);
            AddArrow(view, ScrollArrow.Direction.Right, step, new Vector2(1, 0.5f), Vector2.Zero);
        }
        return view;
    }

    // Uses the rectangle instead of layout methods, because the arrows must not be mirrored in right-to-left languages.
    private static void AddArrow(ScrollView view, ScrollArrow.Direction direction, float step, Vector2 edge, Vector2 offset)
    {
        var arrow = new ScrollArrow(view, direction, step);
        Placement.Of(arrow).IgnoresLayout = true;
        var rect = arrow.Object.Rect;
        rect.AnchorMin = edge;
        rect.AnchorMax = edge;
        rect.AnchoredPosition = offset;
        rect.SizeDelta = new Vector2(ScrollArrow.Size);
        arrow.Object.SetParent(view.Object);
    }

    private static void AddFade(ScrollView view, bool isAtTop)
    {
        var edge = isAtTop ? 1 : 0;
        var place = new UIRect { AnchorMin = new(0, edge), AnchorMax = new(1, edge), Pivot = new(0.5f, edge) };
        place.AnchoredPosition = new Vector2(0, isAtTop ? ListMargin : -ListMargin);
        place.SizeDelta = new Vector2(2 * ListMargin, 36);
        new SceneObject("Fade", place, view.Content.Object.Parent).Add(new ScrollFade(view, isAtTop));
    }

    // Fades cards out at the edges where the list continues. Near the end of the list the fade becomes narrower and disappears.
    private static void FadeSides(ScrollView view, Mask mask)
    {
        var hidden = Math.Max(0, view.Content.Size.X - view.Viewport.Size.X);
        var before = hidden * view.Position.X;
        mask.Fade = Vector2.Clamp(new Vector2(before, hidden - before), Vector2.Zero, new Vector2(RowFade));
    }

    private static void AddTemporaryScrollBar(ScrollView view)
    {
        var bar = ScrollBar(view);
        _ = new ScrollbarTweener(bar);
        Placement.Of(bar).IgnoresLayout = true;
        var rect = bar.Object.Rect;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.UnitX;
        rect.Pivot = new Vector2(0.5f, 1);
        rect.SizeDelta = new Vector2(0, BarWidth);
        bar.Object.SetParent(view.Object);
    }

    private static ScrollBar ScrollBar(ScrollView view)
    {
        var bar = Ground("Bar", static (in brush, area) => brush.Fill(area, Math.Min(area.Width, area.Height) / 2, Colour.Hex(0xE0C392)));
        bar.CatchesPointer = true;
        var way = new SceneObject("Way", new UIRect(), bar.Object);
        way.Rect.Fill(Insets.All(2));
        var handle = new SceneObject("Handle", new UIRect(), way).Add(new ScrollHandle());
        handle.Object.Rect.Fill();
        var control = bar.Object.Add(new ScrollBar
        {
            View = view,
            Handle = handle.Object.Rect,
            Direction = view.IsVertical ? Axis.Vertical : Axis.Horizontal,
            TakesFocus = false,
        });
        control.StateChanged += () => handle.State = control.State;
        return control;
    }
}
