namespace Harborside.Game.UI;

/// <summary>Riches: the same picture again and again, in rows of which each has one less than the one below.</summary>
public sealed class PictureStack(int rows) : LayoutGroup
{
    // From one to the next, in shares of their size.
    private const float Beside = 0.84f, Above = 0.44f;
    private const float LargestPicture = 210;

    protected override LayoutSize Measure(Axis axis) => default;

    protected override void Place(Axis axis)
    {
        // Their size depends on both sides, and the height is known last.
        if (axis == Axis.Horizontal)
            return;
        var (width, height) = (1 + ((rows - 1) * Beside), 1 + ((rows - 1) * Above));
        var size = MathF.Min(LargestPicture, MathF.Min(GetRoom(Axis.Horizontal) / width, GetRoom(Axis.Vertical) / height));
        var next = 0;
        for (var row = rows; row > 0; row--)
        {
            var left = (GetRoom(Axis.Horizontal) - (size * (1 + ((row - 1) * Beside)))) / 2;
            var top = ((GetRoom(Axis.Vertical) - (size * height)) / 2) + (size * Above * (row - 1));
            for (var place = 0; place < row; place++, next++)
            {
                PlaceChild(LaidOut[next], Axis.Horizontal, left + (place * size * Beside), size);
                PlaceChild(LaidOut[next], Axis.Vertical, top, size);
            }
        }
    }
}
