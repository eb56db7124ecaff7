using System.Numerics;

namespace Harborside.Game.UI;

public static partial class Build
{
    // What hangs on the edges of cards, and their shadows.
    private const float ListMargin = 14;
    private const float BarWidth = 16;
    private const float FadeHeight = 36;

    /// <summary>A list that is longer than its window. Down the side a bar shows the rest; lists that run sideways have none.</summary>
    public static T Scrolled<T>(T view)
        where T : ScrollView
    {
        var list = New("List");
        var window = new SceneObject("Window", new UIRect(), list);
        window.Rect.Fill(view.IsVertical ? BesideBar(0) : default);
        window.Add(new Mask { Margin = view.IsVertical ? new Insets(ListMargin, 0, ListMargin, ListMargin) : new Insets(0, ListMargin, 0, ListMargin) });
        window.Add(new Image { Colour = Colour.Clear, CatchesPointer = true });
        view.Viewport = window.Rect;
        list.Add(view);
        if (view.IsVertical)
        {
            AddFade(view);
            AddBar(view);
        }
        return view;
    }

    /// <summary>Any view that may be higher than its window.</summary>
    public static ScrollView Scrolled(Component view)
    {
        var scroll = Scrolled(new ScrollView());
        view.Object.SetParent(scroll.Content.Object);
        scroll.Content.Object.Add(new Inset(default));
        scroll.Content.Object.Add(new SizeFitter { FitsHeight = true });
        return scroll;
    }

    private static Insets BesideBar(float inset)
    {
        var barSide = inset + BarWidth + Near;
        return Reading.IsRightToLeft ? new Insets(barSide, 0, inset, 0) : new Insets(inset, 0, barSide, 0);
    }

    private static void AddFade(ScrollView view)
    {
        var fade = new SceneObject("Fade", new UIRect { AnchorMin = Vector2.Zero, AnchorMax = new(1, 0), Pivot = new(0.5f, 0) }, view.Object);
        var sides = BesideBar(-ListMargin);
        (fade.Rect.OffsetMin, fade.Rect.OffsetMax) = (new Vector2(sides.Left, 0), new Vector2(-sides.Right, FadeHeight));
        fade.Add(new ScrollFade { View = view });
    }

    private static void AddBar(ScrollView view)
    {
        var side = Reading.IsRightToLeft ? 0 : 1;
        var place = new UIRect { AnchorMin = new(side, 0), AnchorMax = new(side, 1), Pivot = new(side, 0.5f), SizeDelta = new(BarWidth, 0) };
        var bar = new SceneObject("Bar", place, view.Object);
        bar.Add(new Surface { Style = static (in brush, area) => brush.Fill(area, area.Width / 2, Colour.Hex(0xE0C392)), CatchesPointer = true });
        var way = new SceneObject("Way", new UIRect(), bar);
        way.Rect.Fill(Insets.All(2));
        var handle = new SceneObject("Handle", new UIRect(), way).Add(new ScrollHandle());
        handle.Object.Rect.Fill();
        var control = bar.Add(new ScrollBar { View = view, Handle = handle.Object.Rect, TakesFocus = false });
        control.StateChanged += () => handle.State = control.State;
    }
}
