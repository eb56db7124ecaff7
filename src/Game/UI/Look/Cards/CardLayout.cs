namespace Harborside.Game.UI;

/// <summary>Puts a card's name above its picture, what it gives on the picture's lower edge, and what to do with it below.</summary>
public sealed class CardLayout : LayoutGroup
{
    public const float Header = 50, Side = 9;

    private const float NaturalWidth = 280, HeightWithAction = 376, HeightWithout = 290;

    public required SceneObject Name { get; init; }

    public required SceneObject Picture { get; init; }

    /// <summary>What the picture throws on the lawn.</summary>
    public SceneObject? Shadow { get; init; }

    public SceneObject? Chips { get; init; }

    public SceneObject? Action { get; init; }

    public required IReadOnlyList<CardGraphic> Layers { get; init; }

    protected override LayoutSize Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, NaturalWidth, -1);
        var height = Action == null ? HeightWithout : HeightWithAction;
        return new LayoutSize(height, height, -1);
    }

    protected override void Place(Axis axis)
    {
        var room = GetRoom(axis);
        if (axis == Axis.Horizontal)
        {
            PlaceChild(Name, axis, 14, room - 28);
            PlacePicture(axis, Side + 8, room - (2 * (Side + 8)));
            PlaceMiddle(Chips, axis, room / 2, room - (2 * Side) - 8);
            if (Action != null)
                PlaceChild(Action, axis, 12, room - 24);
            return;
        }
        var foot = Action == null ? Side : Action.GetLayoutSize(axis).Preferred + 22;
        var chips = Chips?.GetLayoutSize(axis).Preferred ?? 0;
        var sky = room - foot - (Chips == null ? 0 : chips + 6);
        PlaceChild(Name, axis, 5, 42);
        PlacePicture(axis, Header + 8, sky - Header - 16);
        if (Chips != null)
            PlaceChild(Chips, axis, room - foot - chips - 8, chips);
        if (Action != null)
            PlaceChild(Action, axis, room - foot + 9, foot - 22);
        foreach (var layer in Layers)
            layer.Frame = new Insets(Side, foot, Side, Header);
    }

    private void PlacePicture(Axis axis, float start, float length)
    {
        PlaceChild(Picture, axis, start, length);
        if (Shadow != null)
            PlaceChild(Shadow, axis, start, length);
    }

    private static void PlaceMiddle(SceneObject? view, Axis axis, float middle, float room)
    {
        if (view == null)
            return;
        var length = Math.Min(view.GetLayoutSize(axis).Preferred, room);
        PlaceChild(view, axis, middle - (length / 2), length);
    }
}
