using System.Numerics;

namespace Harborside.Engine;

/// <summary>Shows which part of a scroll view's content is seen, and moves it. While all is seen there is no bar.</summary>
public sealed class ScrollBar : Control, IDragBegin, IDrag
{
    private const float ShortestHandle = 0.1f;

    private float _grip;

    public required ScrollView View { get; init; }

    /// <summary>Stretches along its parent, which it can fill.</summary>
    public required UIRect Handle { get; init; }

    public Axis Direction { get; init; } = Axis.Vertical;

    private float Length => Math.Clamp(Pick(View.VisibleShare), ShortestHandle, 1);

    private float Start => Pick(View.Position) * (1 - Length);

    void IDragBegin.OnDragBegin(Pointer pointer)
    {
    }

    void IDrag.OnDrag(Pointer pointer) => MoveTo(GetPlace(pointer) - _grip);

    // Outside of the handle the bar jumps to the finger.
    protected override void OnPressed(Pointer pointer)
    {
        _grip = GetPlace(pointer) - Start;
        if (_grip >= 0 && _grip <= Length)
            return;
        _grip = Length / 2;
        MoveTo(GetPlace(pointer) - _grip);
    }

    protected internal override void OnCreated()
    {
        View.Scrolled += Show;
        Show();
    }

    protected internal override void OnDestroyed() => View.Scrolled -= Show;

    private void Show()
    {
        // In the middle of a layout nobody would notice that there is room now; the view tells again when it has settled.
        if (!Application.Current.Canvases.Layout.IsUpdating)
            Object.IsActive = Pick(View.VisibleShare) < 1;
        var (start, end) = (Start, Start + Length);
        Handle.AnchorMin = Direction == Axis.Horizontal ? Handle.AnchorMin with { X = start } : Handle.AnchorMin with { Y = start };
        Handle.AnchorMax = Direction == Axis.Horizontal ? Handle.AnchorMax with { X = end } : Handle.AnchorMax with { Y = end };
    }

    private void MoveTo(float start)
    {
        var place = Length < 1 ? start / (1 - Length) : 0;
        View.Position = Direction == Axis.Horizontal ? View.Position with { X = place } : View.Position with { Y = place };
    }

    private float GetPlace(Pointer pointer)
    {
        var way = (UIRect)Handle.Parent!;
        if (pointer.Press.Camera is not { } camera)
            return 0;
        var point = way.ToLocal(camera.ScreenToWorld(pointer.Position, way.WorldDepth));
        return Pick((point - way.Rect.Min) / Vector2.Max(way.Size, Vector2.One));
    }

    private float Pick(Vector2 value) => Direction == Axis.Horizontal ? value.X : value.Y;
}
