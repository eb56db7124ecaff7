using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Shows anything that stands on tiles, roads apart, and tells it what the player's fingers do to it.</summary>
public class GridTileView : GridObjectView
{
    private const float LongPressDelay = 0.35f;

    /// <summary>Called once, right after the view was made.</summary>
    public virtual void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies) =>
        Initialize(gridTile, isometricGridView);

    /// <param name="pointerPosition">On the screen, as in <see cref="OnDrag"/>.</param>
    public virtual void OnPressDown(Vector2 pointerPosition)
    {
        if (!this.IsInvoking(OnLongPressed))
            this.Invoke(OnLongPressed, LongPressDelay);
        GridObject.OnPressDown(pointerPosition);
    }

    public void OnPressUp()
    {
        this.CancelInvoke(OnLongPressed);
        GridObject.OnPressUp();
    }

    public virtual void OnDrag(Vector2 pointerPosition)
    {
        this.CancelInvoke(OnLongPressed);
        GridObject.OnDrag(pointerPosition);
    }

    public virtual void OnPressed() => GridObject.OnPressed();

    protected virtual void OnLongPressed() => GridObject.OnLongPressed();
}
