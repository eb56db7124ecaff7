namespace Harborside.Game.UI;

/// <summary>The shadow of a <see cref="BuildingPicture"/>, clipped at the frame of the card.</summary>
public sealed class BuildingPictureShadow : ShapeGraphic
{
    // The distance from the rectangle of the building to the frame.
    private const float FrameDistance = 8;

    private Sprite? _sprite;
    private Rect _area;

    /// <summary>Shows a shadow.</summary>
    /// <param name="sprite">The picture of the shadow.</param>
    /// <param name="place">The rectangle of the shadow, relative to the lower left corner of this view.</param>
    public void Show(Sprite? sprite, Rect place)
    {
        Set(ref _sprite, sprite);
        Set(ref _area, place);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_sprite == null)
            return;
        var whole = _area with { X = _area.X + area.X, Y = _area.Y + area.Y };
        var visible = whole.Intersect(area.Grow(FrameDistance));
        if (visible is { Width: > 0, Height: > 0 })
        {
            var part = Rect.Between((visible.Min - whole.Min) / whole.Size, (visible.Max - whole.Min) / whole.Size);
            brush.Picture(_sprite, visible, Colour.White, part);
        }
    }
}
