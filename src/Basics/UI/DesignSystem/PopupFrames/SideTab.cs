using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A tab at the side of a popup. The selected one moves out and is connected with the popup's background.</summary>
public sealed class SideTab : ButtonGraphic
{
    /// <summary>How far the selected tab moves out, and how far all tabs reach under the popup.</summary>
    public const float Out = 14, Inside = 15;

    private const float Radius = 24, Rim = 3.6f, SlideSeconds = 0.1f;

    private float _selection;

    // The gaps between the tabs are clickable too, because a click beside the popup would close it.
    public override bool IsHit(Vector2 point) => Object.Rect.Rect.Grow(Build.Tight / 2).Contains(point);

    protected override void OnUpdate() => Set(ref _selection, Motion.Towards(_selection, IsUsable ? 0 : 1, SlideSeconds));

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var isMirrored = TextDirection.IsRightToLeft;
        var corners = isMirrored ? Corners.OfSides(0, Radius) : Corners.OfSides(Radius, 0);
        var hidden = Out * (1 - _selection);
        if (IsUsable)
        {
            var tab = Cut(area, hidden, Inside + Rim);
            if (HasRing)
                Surfaces.PaintRing(brush, tab, Radius);
            PaintPlate(brush, tab, corners, 6);
            return;
        }
        var shown = Cut(area, hidden, 0);
        brush.Drop(Cut(area, hidden, Inside + 6), corners, 10, 0.35f);
        brush.Fill(Cut(shown.Grow(Rim), 0, Rim), corners.Grow(Rim), Colour.Hex(0x1F4E86));
        brush.Fill(shown, corners, Colour.White);
        brush.Fill(Cut(shown.Grow(-8), 0, -8), corners.Grow(-7), Colour.Hex(0xFFF4DA), Colour.Hex(0xFFF2D6));

        // Shortens a rectangle at its outer end and at the popup.
        Rect Cut(Rect whole, float free, float window) => isMirrored
            ? Rect.Between(new(whole.X + window, whole.Y), new(whole.Right - free, whole.Top))
            : Rect.Between(new(whole.X + free, whole.Y), new(whole.Right - window, whole.Top));
    }
}
