using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>What a house throws on its lawn. It ends at the frame of the card.</summary>
public sealed class BuildingPictureShadow : ShapeGraphic
{
    // The frame begins that far beside the room of the house.
    private const float Reach = 8;

    private Sprite? _sprite;
    private Rect _place;

    /// <param name="place">Seen from the lower left corner.</param>
    public void Show(Sprite? sprite, Rect place)
    {
        Set(ref _sprite, sprite);
        Set(ref _place, place);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_sprite == null)
            return;
        var whole = _place with { X = _place.X + area.X, Y = _place.Y + area.Y };
        var seen = whole.Intersect(area.Grow(Reach));
        if (seen is { Width: > 0, Height: > 0 })
        {
            var part = Rect.Between((seen.Min - whole.Min) / whole.Size, (seen.Max - whole.Min) / whole.Size);
            brush.Picture(_sprite, seen, Colour.White, part);
        }
    }
}
