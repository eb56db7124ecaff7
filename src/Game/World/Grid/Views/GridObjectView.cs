namespace Harborside.Game.World;

/// <summary>Shows a grid object as long as it is on the grid.</summary>
public abstract class GridObjectView : GridObjectBaseView
{
    protected GridObjectView(IGridObject gridObject, IsometricGridView isometricGridView)
    {
        (GridObject, IsometricGridView) = (gridObject, isometricGridView);
        new SceneObject($"{gridObject.Properties.BaseKey} {gridObject.Area.Index}").Add(this);
    }

    public IGridObject GridObject { get; }

    /// <summary>Whether the object is on water.</summary>
    public bool IsOnWater => IsometricGridView.IsometricGrid.GetSurfaceType(GridObject.Area.Index) is SurfaceType.Water;

    protected IsometricGridView IsometricGridView { get; }

    /// <summary>
    /// Updates the view after its object was moved or flipped. The grid view calls this, so that thousands of views needn't subscribe to
    /// events.
    /// </summary>
    public void UpdatePlacement()
    {
        UpdatePosition(GridObject.Area.Index, GridObject.Area.Size);
        RendererGroup?.Transform.SetFlipped(GridObject.IsFlipped);
    }

    /// <summary>Called when the object has left the grid. Override it to destroy the view later, for example after an animation.</summary>
    protected internal virtual void OnGridObjectViewRemoved() => Object.Destroy();

    protected override void OnCreated() => UpdatePlacement();
}
