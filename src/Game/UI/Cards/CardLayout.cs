namespace Harborside.Game.UI;

/// <summary>
/// Arranges the parts of a card: the name at the top, then the picture with the details at its lower edge, and the button.
/// </summary>
/// <param name="shadow">The shadow of a building, which gets the same rectangle as the picture.</param>
/// <param name="chips">The details.</param>
/// <param name="action">The button.</param>
/// <param name="layers">The layers of the background.</param>
public sealed class CardLayout(
    Component name, Component picture, Component? shadow, Component? chips, Component? action, params CardGraphic[] layers) : LayoutGroup
{
    private const float Side = 9, NaturalWidth = 280, HeightWithAction = 376, HeightWithout = 290;

    /// <summary>The height of the part above the picture, with the name.</summary>
    public float Header
    {
        get;
        set
        {
            field = value;
            ChangeLayout();
        }
    } = 50;

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, NaturalWidth);
        var height = action == null ? HeightWithout : HeightWithAction;
        return new LayoutSize(height, height);
    }

    protected override void Place(Axis axis)
    {
        var room = GetRoom(axis);
        if (axis == Axis.Horizontal)
        {
            PlaceChild(name.Object, axis, 14, room - 28);
            PlacePicture(axis, Side + 8, room - (2 * (Side + 8)));
            PlaceMiddle(chips?.Object, axis, room / 2, room - (2 * Side) - 8);
            if (action != null)
                PlaceChild(action.Object, axis, 12, room - 24);
            return;
        }
        var bottom = action == null ? Side : action.Object.GetLayoutSize(axis).Preferred + 22;
        var chipsHeight = chips?.Object.GetLayoutSize(axis).Preferred ?? 0;
        var sky = room - bottom - (chipsHeight > 0 ? chipsHeight + 6 : 0);
        PlaceChild(name.Object, axis, 5, Header - 8);
        PlacePicture(axis, Header + 8, sky - Header - 16);
        if (chips != null)
            PlaceChild(chips.Object, axis, room - bottom - chipsHeight - 8, chipsHeight);
        if (action != null)
            PlaceChild(action.Object, axis, room - bottom + 9, bottom - 22);
        foreach (var layer in layers)
            layer.Frame = new Insets(Side, bottom, Side, Header);
    }

    private void PlacePicture(Axis axis, float start, float length)
    {
        PlaceChild(picture.Object, axis, start, length);
        if (shadow != null)
            PlaceChild(shadow.Object, axis, start, length);
    }

    private static void PlaceMiddle(SceneObject? view, Axis axis, float middle, float room)
    {
        if (view == null)
            return;
        var length = Math.Min(view.GetLayoutSize(axis).Preferred, room);
        PlaceChild(view, axis, middle - (length / 2), length);
    }
}
