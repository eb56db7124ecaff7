namespace Harborside.Game.UI;

/// <summary>Arranges pictures in a pyramid: each row has one less than the row below.</summary>
public sealed class PictureStack(int rows) : LayoutGroup
{
    // The distances between neighbouring pictures, as shares of their size.
    private const float HorizontalStep = 0.84f, VerticalStep = 0.44f;
    private const float MaxPictureSize = 210;

    protected override LayoutSize Measure(Axis axis) => default;

    protected override void Place(Axis axis)
    {
        // The size depends on width and height, and the vertical axis is placed last.
        if (axis == Axis.Horizontal)
            return;
        var (width, height) = (1 + ((rows - 1) * HorizontalStep), 1 + ((rows - 1) * VerticalStep));
        var size = MathF.Min(MaxPictureSize, MathF.Min(GetRoom(Axis.Horizontal) / width, GetRoom(Axis.Vertical) / height));
        var next = 0;
        for (var row = rows; row > 0; row--)
        {
            var left = (GetRoom(Axis.Horizontal) - (size * (1 + ((row - 1) * HorizontalStep)))) / 2;
            var top = ((GetRoom(Axis.Vertical) - (size * height)) / 2) + (size * VerticalStep * (row - 1));
            for (var place = 0; place < row; place++, next++)
            {
                PlaceChild(LaidOut[next], Axis.Horizontal, left + (place * size * HorizontalStep), size);
                PlaceChild(LaidOut[next], Axis.Vertical, top, size);
            }
        }
    }
}
