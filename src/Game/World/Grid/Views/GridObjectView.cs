namespace Harborside.Game.World;

/// <summary>Shows one grid object for as long as it is on the grid.</summary>
public abstract class GridObjectView : GridObjectBaseView
{
    protected GridObjectView(IGridObject gridObject, IsometricGridView isometricGridView)
    {
        (GridObject, IsometricGridView) = (gridObject, isometricGridView);
        new SceneObject($"{gridObject.Properties.BaseKey} {gridObject.Area.Index}").Add(this);
    }

    public IGridObject GridObject { get; }

    protected IsometricGridView IsometricGridView { get; }

    /// <summary>Follows its object, which was moved or flipped. The grid's view calls it: thousands would have to listen.</summary>
    public void UpdatePlace()
    {
        UpdatePosition(GridObject.Area.Index, GridObject.Area.Size);
        RendererGroup?.Transform.SetFlipped(GridObject.IsFlipped);
    }

    /// <summary>The object has left the grid. Those who want to be seen a little longer destroy themselves later.</summary>
    protected internal virtual void OnGridObjectViewRemoved() => Object.Destroy();

    protected override void OnCreated() => UpdatePlace();
}
