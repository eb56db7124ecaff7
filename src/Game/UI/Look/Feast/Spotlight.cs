using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Night over everything but one thing, which is all that can be pressed.</summary>
public sealed class Spotlight : ShapeGraphic
{
    private const float Radius = 44;

    private static readonly Colour Night = Colour.Hex(0x0A1C44, 0.66f);

    private Rect _hole;

    public Spotlight() => CatchesPointer = true;

    /// <summary>What stays awake; it may move.</summary>
    public UIRect? Target { get; set; }

    /// <summary>How far the light reaches beyond it.</summary>
    public float Margin { get; set; } = 12;

    public override bool IsHit(Vector2 point) => base.IsHit(point) && !_hole.Contains(point);

    protected override void OnLateUpdate()
    {
        var target = Target?.GetWorldRect() ?? default;
        Set(ref _hole, Target == null ? default : Rect.Between(Transform.ToLocal(target.Min), Transform.ToLocal(target.Max)).Grow(Margin));
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_hole.Width <= 0)
        {
            brush.Fill(area, 0, Night);
            return;
        }
        brush.Frame(area.Grow(Radius), 0, _hole, MathF.Min(Radius, _hole.Height / 2), Night, Night);
        Surfaces.PaintRing(brush, _hole.Grow(-7), Radius - 7);
    }
}
