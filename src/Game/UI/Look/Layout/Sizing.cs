using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Words that follow a view where it is composed: how large it is, where it stands, what hangs on it.</summary>
public static class Sizing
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

    public static T AtLeast<T>(this T view, float width)
        where T : Component
    {
        Placement.Of(view).MinWidth = width;
        return view;
    }

    /// <summary>Takes the room that is left along the line, or a part of it.</summary>
    public static T Grow<T>(this T view, float share = 1)
        where T : Component
    {
        Placement.Of(view).Share = share;
        return view;
    }

    public static T Stand<T>(this T view, Stand across)
        where T : Component
    {
        Placement.Of(view).Stand = across;
        return view;
    }

    public static T Centred<T>(this T view)
        where T : Component =>
        view.Stand(UI.Stand.Middle);

    public static T ToStart<T>(this T view)
        where T : Component =>
        view.Stand(UI.Stand.Start);

    public static T ToEnd<T>(this T view)
        where T : Component =>
        view.Stand(UI.Stand.End);

    public static T Named<T>(this T view, string name)
        where T : Component
    {
        view.Object.Name = name;
        return view;
    }

    /// <summary>Hangs a sign on a view, which takes no room for it. Its middle lies on a point of the view, in shares from the upper left.</summary>
    public static T With<T>(this T view, Component sign, float x, float y, float right = 0, float down = 0)
        where T : Component
    {
        Placement.Of(sign).IgnoresLayout = true;
        sign.Object.Add(new Pin { Point = new Vector2(x, y), Offset = new Vector2(right, down) });
        sign.Object.SetParent(view.Object);
        return view;
    }
}
