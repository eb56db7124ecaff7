using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Moves the building that is being placed: with drags, and with clicks on the ground or on an arrow.</summary>
public sealed partial class BuildingPreviewView : IDragBegin, IDrag, IDragEnd, IPointerEnter, IPointerClick, IPinchHandler
{
    private bool _transferDrag = true;

    // The position at which the pointer holds the building, relative to its front corner. The player can drag it by its walls as well as by
    // its ground.
    private Vector2 _dragOffset;

    /// <summary>Moves the centre of the building to a clicked point.</summary>
    public void JumpTo(Vector2 point) => MoveInside(FindIndex(point - new Vector2(0, IsometricGridView.ElementSize.Y / 2 * Preview.Area.Size.V)));

    /// <summary>Handles clicks on the arrows. Clicks on the building itself do nothing, but must not reach the ground behind it.</summary>
    public void OnPointerClick(Pointer pointer)
    {
        if (pointer.Button is PointerButton.Right)
        {
            _cancel();
            return;
        }
        foreach (var (arrow, direction) in Arrows)
        {
            if (pointer.Current.Object == arrow.Object)
                MoveInside(Preview.Area.Index.GetNeighbour(direction));
        }
    }

    public void OnDragBegin(Pointer pointer)
    {
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.BuildingBuilder);
        _dragOffset = pointer.Press.Point - _isometricGridView.GridIndexToWorldPosition(Preview.Area.Index);
    }

    public void OnDrag(Pointer pointer)
    {
        var corner = pointer.Point - _dragOffset;
        MoveTo(FindIndex(corner));
        _hover.Transform.Position = new Vector3(corner - _isometricGridView.GridIndexToWorldPosition(Preview.Area.Index), 0);
    }

    public void OnDragEnd(Pointer pointer)
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.BuildingBuilder);
        _hover.Transform.Position = Vector3.Zero;
    }

    /// <summary>Continues a long press that lifted the building as a drag.</summary>
    public void OnPointerEnter(Pointer pointer)
    {
        if (!_transferDrag || pointer.Pressed == null)
            return;
        _transferDrag = false;
        pointer.Press = pointer.Current;
        pointer.Pressed = Object;
        pointer.Dragged = Object;
        (pointer.MayClick, pointer.IsDragging) = (false, false);
    }

    // Does nothing, but keeps the camera from moving while a building is dragged.
    void IPinchHandler.OnPinch(PinchEventData pinchEvent)
    {
    }

    private GridIndex FindIndex(Vector2 corner) =>
        _isometricGridView.WorldPositionToGridIndex(corner + new Vector2(0, IsometricGridView.ElementSize.Y / 2));

    private void MoveInside(GridIndex index)
    {
        var (size, grid) = (Preview.Area.Size, _isometricGridView.IsometricGrid.Size);
        MoveTo(new GridIndex(Math.Clamp(index.U, size.U - 1, grid.U - 1), Math.Clamp(index.V, size.V - 1, grid.V - 1)));
    }

    private void MoveTo(GridIndex index)
    {
        if (_isometricGridView.IsometricGrid.IsWithinBounds(index))
            Preview.MoveTo(index);
    }
}
