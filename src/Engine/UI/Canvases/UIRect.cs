using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// The place of a UI object: a rectangle tied to its parent's by anchors. Anchors are shares of the parent's size, y up;
/// where both anchors meet, <see cref="SizeDelta"/> is the size, where they part the rectangle stretches with its parent.
/// Sizes are always up to date: a change reaches all children before the setter returns.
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

    /// <summary>The point of the rectangle that its position means, as a share of its size.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value)
                return;
            Change(ref _pivot, value);

            // Children count their places from here, and so do meshes.
            RecalculateChildren();
            Object?.TellSizeChanged();
        }
    }

    /// <summary>The pivot's distance from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Change(ref _anchoredPosition, value);
    }

    /// <summary>The size beyond the distance of the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    /// <summary>The lower left corner's distance from the lower anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - (_sizeDelta * _pivot);
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The upper right corner's distance from the upper anchor: negative is inside.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + (_sizeDelta * (Vector2.One - _pivot));
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get => _size;
        set => SizeDelta = value - (ParentSize * (_anchorMax - _anchorMin));
    }

    /// <summary>The rectangle in its own coordinates, whose origin is the pivot.</summary>
    public Rect Rect => new(-_pivot.X * _size.X, -_pivot.Y * _size.Y, _size.X, _size.Y);

    /// <summary>The pivot within the parent, measured from the parent's pivot.</summary>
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

    /// <summary>Ties all four edges to the parent's.</summary>
    public void Fill(Insets insets = default)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        SetOffsets(new Vector2(insets.Left, insets.Bottom), new Vector2(-insets.Right, -insets.Top));
    }

    /// <summary>The bounds of the rectangle in the world.</summary>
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

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        _sizeDelta = max - min;
        _anchoredPosition = min + (_sizeDelta * _pivot);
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
