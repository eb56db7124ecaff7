using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Words that follow a view where it is composed: how large it is, where it stands, what hangs on it.</summary>
public static class LayoutExtensions
{
    public static T Wide<T>(this T view, float width)
        where T : Component
    {
        var placement = Placement.Of(view);
        (placement.MinWidth, placement.PreferredWidth) = (width, width);
        return view;
    }

    public static T High<T>(this T view, float height)
        where T : Component
    {
        var placement = Placement.Of(view);
        (placement.MinHeight, placement.PreferredHeight) = (height, height);
        return view;
    }

    /// <summary>As high as this where the screen has the room, else lower: for lists that scroll.</summary>
    public static T HighAtMost<T>(this T view, float height)
        where T : Component
    {
        var placement = Placement.Of(view);
        (placement.MinHeight, placement.PreferredHeight) = (0, height);
        return view;
    }

    public static T AtLeast<T>(this T view, float width)
        where T : Component
    {
        Placement.Of(view).MinWidth = width;
        return view;
    }

    /// <summary>Buttons side by side look calmer when the one with the shorter word isn't smaller.</summary>
    public static T AsWideAs<T>(this T view, Component other)
        where T : Component
    {
        view.Object.Add(new ReferenceLayoutElement(other));
        return view;
    }

    /// <summary>Takes the room that is left along the line, or a part of it.</summary>
    public static T Grow<T>(this T view, float share = 1)
        where T : Component
    {
        Placement.Of(view).Share = share;
        return view;
    }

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
    /// Hangs a sign on a view, which takes no room for it. Its middle lies on a point of the view, in shares from the upper left.
    /// </summary>
    public static T With<T>(this T view, Component sign, float x, float y, float right = 0, float down = 0)
        where T : Component =>
        view.Hang(sign, new Pin(new Vector2(x, y)) { Offset = new Vector2(right, down) });

    /// <summary>
    /// Lays a view over a screen: (0, 0) keeps it in the upper left corner, (0.5, 1) in the middle of the lower edge, some units away
    /// from there.
    /// </summary>
    public static T Over<T>(this T screen, Component view, float x, float y, float right = 0, float down = 0)
        where T : Component =>
        screen.Hang(view, new Pin(new Vector2(x, y)) { Hold = new Vector2(x, y), Offset = new Vector2(right, down) });

    /// <summary>
    /// Lays a view into another one, at fixed distances from its edges. Left and right change places where the language runs from
    /// the right.
    /// </summary>
    public static T Lay<T>(this T ground, Component view, Insets edges)
        where T : Component
    {
        view.Object.Add(new Edges(edges));
        view.Object.SetParent(ground.Object);
        return ground;
    }

    private static T Hang<T>(this T view, Component guest, Pin pin)
        where T : Component
    {
        Placement.Of(guest).IgnoresLayout = true;
        guest.Object.Add(pin);
        guest.Object.SetParent(view.Object);
        return view;
    }
}
