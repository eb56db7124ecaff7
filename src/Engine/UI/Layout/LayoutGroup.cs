using System.Numerics;

namespace Harborside.Engine;

/// <summary>
/// Base class of all components that arrange their object's children. It determines which children take part, and positions them relative
/// to the upper left corner.
/// </summary>
public abstract class LayoutGroup : Component, ILayoutElement, ILayoutController
{
    private LayoutSize _width;
    private LayoutSize _height;

    LayoutSize ILayoutElement.Width => _width;

    LayoutSize ILayoutElement.Height => _height;

    /// <summary>The active children that take part in the layout.</summary>
    protected List<SceneObject> LaidOut { get; } = [];

    void ILayoutController.Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            LaidOut.Clear();
            for (var index = 0; index < Object.Children.Count; index++)
            {
                var child = Object.Children[index];
                if (child.IsActive && child.Transform is UIRect && !child.IgnoresLayout())
                    LaidOut.Add(child);
            }
            _width = Measure(axis);
        }
        else
        {
            _height = Measure(axis);
        }
    }

    void ILayoutController.Place(Axis axis) => Place(axis);

    /// <summary>Returns the size that the children need together.</summary>
    protected abstract LayoutSize Measure(Axis axis);

    protected abstract void Place(Axis axis);

    /// <summary>The size of the object along an axis.</summary>
    protected float GetRoom(Axis axis) => axis == Axis.Horizontal ? Object.Rect.Size.X : Object.Rect.Size.Y;

    /// <summary>Positions a child at a distance from the left or the top. Without a size, it keeps its own.</summary>
    protected static void PlaceChild(SceneObject child, Axis axis, float start, float? size = null)
    {
        var rect = child.Rect;
        var corner = new Vector2(0, 1);
        if (rect.AnchorMin != corner || rect.AnchorMax != corner)
        {
            var before = rect.Size;
            (rect.AnchorMin, rect.AnchorMax) = (corner, corner);
            rect.SizeDelta = before;
        }
        if (axis == Axis.Horizontal)
        {
            rect.SizeDelta = rect.SizeDelta with { X = size ?? rect.SizeDelta.X };
            rect.AnchoredPosition = rect.AnchoredPosition with { X = start + (rect.SizeDelta.X * rect.Pivot.X) };
        }
        else
        {
            rect.SizeDelta = rect.SizeDelta with { Y = size ?? rect.SizeDelta.Y };
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = -start - (rect.SizeDelta.Y * (1 - rect.Pivot.Y)) };
        }
    }

    protected internal override void OnEnabled() => ChangeLayout();

    protected internal override void OnSizeChanged() => ChangeLayout();

    protected internal override void OnChildrenChanged() => ChangeLayout();

    /// <summary>Places the children again in the next layout pass.</summary>
    protected void ChangeLayout()
    {
        if (IsLive)
            Application.Current.Canvases.Layout.Change(Object);
    }
}
