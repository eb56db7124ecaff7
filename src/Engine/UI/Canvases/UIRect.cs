using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// The rectangle of a UI object, tied to that of its parent by anchors. Anchors are fractions of the parent's size, and y points up. Where
/// both anchors are equal, <see cref="SizeDelta"/> is the size; otherwise the rectangle stretches with its parent. Sizes are always up to
/// date: a change reaches all children before the setter returns.
/// </summary>
public sealed class UIRect : Transform
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);
    private Vector2 _size = new(100);

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    /// <summary>The point of the rectangle that is at its position, as a fraction of its size.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value)
                return;
            Change(ref _pivot, value);

            // The positions of children are relative to the pivot, and so are meshes.
            RecalculateChildren();
            Object?.TellSizeChanged();
        }
    }

    /// <summary>The position of the pivot, relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Change(ref _anchoredPosition, value);
    }

    /// <summary>The size that is added to the distance between the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    public Vector2 Size
    {
        get => _size;
        set => SizeDelta = value - (ParentSize * (_anchorMax - _anchorMin));
    }

    /// <summary>The rectangle in coordinates whose origin is its pivot.</summary>
    public Rect Rect => new(-_pivot.X * _size.X, -_pivot.Y * _size.Y, _size.X, _size.Y);

    /// <summary>The position of the pivot, relative to the parent's pivot.</summary>
    public override Vector3 Position
    {
        get => base.Position;
        set
        {
            AnchoredPosition += new Vector2(value.X, value.Y) - new Vector2(base.Position.X, base.Position.Y);
            base.Position = base.Position with { Z = value.Z };
        }
    }

    private Vector2 ParentSize => Parent is UIRect parent ? parent._size : Vector2.Zero;

    /// <summary>Ties all four edges to those of the parent.</summary>
    public void Fill(Insets insets = default)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        _sizeDelta = -new Vector2(insets.Horizontal, insets.Vertical);
        _anchoredPosition = new Vector2(insets.Left, insets.Bottom) + (_sizeDelta * _pivot);
        Recalculate();
    }

    /// <summary>The smallest rectangle around this one, in world coordinates.</summary>
    public Rect GetWorldRect()
    {
        var rect = Rect;
        var (a, b) = (ToWorld(rect.Min), ToWorld(rect.Max));
        var (c, d) = (ToWorld(new Vector2(rect.X, rect.Top)), ToWorld(new Vector2(rect.Right, rect.Y)));
        return Rect.Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    internal override void OnParentChanged()
    {
        base.OnParentChanged();
        Recalculate();
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Recalculate();
    }

    private void Recalculate()
    {
        var parentSize = ParentSize;
        var parentPivot = Parent is UIRect parent ? parent._pivot : Vector2.Zero;
        var anchor = _anchorMin + ((_anchorMax - _anchorMin) * _pivot);
        var position = ((anchor - parentPivot) * parentSize) + _anchoredPosition;
        base.Position = new Vector3(position, base.Position.Z);

        var size = (parentSize * (_anchorMax - _anchorMin)) + _sizeDelta;
        if (size == _size)
            return;
        _size = size;
        if (Object == null)
            return;
        Invalidate();
        RecalculateChildren();
        Object.TellSizeChanged();
    }

    private void RecalculateChildren()
    {
        for (var index = 0; index < (Object?.Children.Count ?? 0); index++)
            (Object!.Children[index].Transform as UIRect)?.Recalculate();
    }
}
