namespace Harborside.Game.World;

/// <summary>Shows one grid object for as long as it is on the grid, and follows when it moves or turns.</summary>
public abstract class GridObjectView : GridObjectBaseView
{
    public IGridObject GridObject { get; private set; } = null!;

    protected IsometricGridView IsometricGridView { get; private set; } = null!;

    protected void Initialize(IGridObject gridObject, IsometricGridView isometricGridView)
    {
        (GridObject, IsometricGridView) = (gridObject, isometricGridView);
        Object.Name = $"{gridObject.Properties.BaseKey} {gridObject.Area.Index}";
        gridObject.MovedEvent += OnMoved;
        gridObject.FlippedEvent += OnFlipped;
        OnMoved(gridObject);
        OnFlipped(gridObject);
    }

    protected virtual void OnFlipped(IGridObject gridObject)
    {
        if (RendererGroup != null)
            RendererGroup.Transform.SetFlipped(gridObject.IsFlipped);
    }

    /// <summary>The object has left the grid. Those who want to be seen a little longer destroy themselves later.</summary>
    protected internal virtual void OnGridObjectViewRemoved() => Object.Destroy();

    protected override void OnDestroyed()
    {
        if (GridObject == null)
            return;
        GridObject.MovedEvent -= OnMoved;
        GridObject.FlippedEvent -= OnFlipped;
    }

    private void OnMoved(IGridObject gridObject) => UpdatePosition(gridObject.Area.Index, gridObject.Area.Size);
}
