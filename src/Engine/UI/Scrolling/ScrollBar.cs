using System.Numerics;

namespace Harborside.Engine;

/// <summary>Shows which part of a scroll view's content is visible, and scrolls it. The bar is hidden if everything is visible.</summary>
public sealed class ScrollBar : Control, IDragBegin, IDrag
{
    private float _pressedPart;

    public required ScrollView View { get; init; }

    /// <summary>Marks the visible part: its anchors stretch it along its parent.</summary>
    public required UIRect Handle { get; init; }

    public Axis Direction { get; init; } = Axis.Vertical;

    /// <summary>The minimum length of the handle, as a share of the bar.</summary>
    public float MinLength { get; init; } = 0.1f;

    /// <summary>The maximum length of the handle, as a share of the bar.</summary>
    public float MaxLength { get; init; } = 1;

    private float Length => Math.Clamp(Pick(View.VisibleShare), MinLength, MaxLength);

    private float Start => Pick(View.Position) * (1 - Length);

    void IDragBegin.OnDragBegin(Pointer pointer)
    {
    }

    void IDrag.OnDrag(Pointer pointer) => MoveTo(GetPosition(pointer) - _pressedPart);

    // If the player presses the bar beside the handle, the centre of the handle jumps there.
    protected override void OnPressed(Pointer pointer)
    {
        _pressedPart = GetPosition(pointer) - Start;
        if (_pressedPart >= 0 && _pressedPart <= Length)
            return;
        _pressedPart = Length / 2;
        MoveTo(GetPosition(pointer) - _pressedPart);
    }

    protected internal override void OnCreated()
    {
        View.Scrolled += Show;
        Show();
    }

    protected internal override void OnDestroyed() => View.Scrolled -= Show;

    private void Show()
    {
        // A layout pass wouldn't notice that the bar appears or disappears. The view raises its event again when the pass is over.
        if (!Application.Current.Canvases.Layout.IsUpdating)
            Object.IsActive = Pick(View.VisibleShare) < 1;
        var (start, end) = (Start, Start + Length);
        Handle.AnchorMin = Direction == Axis.Horizontal ? Handle.AnchorMin with { X = start } : Handle.AnchorMin with { Y = start };
        Handle.AnchorMax = Direction == Axis.Horizontal ? Handle.AnchorMax with { X = end } : Handle.AnchorMax with { Y = end };
    }

    private void MoveTo(float start)
    {
        if (!View.TakesPointers)
            return;
        var position = Length < 1 ? start / (1 - Length) : 0;
        View.Position = Direction == Axis.Horizontal ? View.Position with { X = position } : View.Position with { Y = position };
    }

    private float GetPosition(Pointer pointer)
    {
        var track = (UIRect)Handle.Parent!;
        if (pointer.Press.Camera is not { } camera)
            return 0;
        var point = track.ToLocal(camera.ScreenToWorld(pointer.Position, track.WorldDepth));
        return Pick((point - track.Rect.Min) / Vector2.Max(track.Size, Vector2.One));
    }

    private float Pick(Vector2 value) => Direction == Axis.Horizontal ? value.X : value.Y;
}
