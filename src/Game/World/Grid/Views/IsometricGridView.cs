using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>Shows all objects on the grid of an island, and forwards pointer events to them.</summary>
public sealed partial class IsometricGridView : Component, IIslandPointerHandler
{
    private readonly Dictionary<IGridObject, GridObjectView> _views = [];
    private readonly Dictionary<int, GridTileView> _pressed = [];
    private readonly BaseIsland _island;
    private readonly InputFilters _inputFilters;
    private readonly IslandInput _islandInput;

    /// <param name="place">The parent object of the views.</param>
    public IsometricGridView(
        SceneObject place, BaseIsland island, InputFilters inputFilters, IslandInput islandInput, OverlayManager overlayManager,
        GridTileViewDependencies dependencies)
    {
        _island = island;
        _inputFilters = inputFilters;
        _islandInput = islandInput;
        OverlayManager = overlayManager;
        Dependencies = dependencies;
        place.Add(this);
        foreach (var gridObject in island.GridObjectCollection.GridObjects)
            AddView(gridObject);
        var grid = island.IsometricGrid;
        Listen(AddView, on => grid.GridObjectAddedEvent += on, on => grid.GridObjectAddedEvent -= on);
        Listen(RemoveView, on => grid.GridObjectRemovedEvent += on, on => grid.GridObjectRemovedEvent -= on);
        Listen<Action<IGridObject>>(
            moved => GetGridObjectView(moved)?.UpdatePlacement(), on => grid.GridObjectMovedEvent += on, on => grid.GridObjectMovedEvent -= on);
        Listen(HideTiles, on => TilesHiddenChangedEvent += on, on => TilesHiddenChangedEvent -= on);
        Listen(OnBuildingMoved, on => island.BuildingMovedEvent += on, on => island.BuildingMovedEvent -= on);
        islandInput.RegisterPointerHandler(this);
    }

    public event Action<GridObjectView>? GridObjectViewAddedEvent;

    /// <summary>Raised when the object has left the grid. Its view may still play an animation.</summary>
    public event Action<GridObjectView>? GridObjectViewRemovedEvent;

    /// <summary>Raised when the buildings of all islands are hidden or shown again.</summary>
    public static event Action<bool>? TilesHiddenChangedEvent
    {
        add => Application.Current.GetSingleton<HiddenTiles>().Changed += value;
        remove => Application.Current.GetSingleton<HiddenTiles>().Changed -= value;
    }

    /// <summary>Whether the buildings are hidden, so that the player sees the ground.</summary>
    public static bool TilesHidden
    {
        get => Application.Current.GetSingleton<HiddenTiles>().IsHidden;
        set
        {
            var tiles = Application.Current.GetSingleton<HiddenTiles>();
            if (tiles.IsHidden == value)
                return;
            tiles.IsHidden = value;
            tiles.Changed?.Invoke(value);
        }
    }

    public IsometricGrid IsometricGrid => _island.IsometricGrid;

    /// <summary>Shows the balloons and floating amounts of the views.</summary>
    public OverlayManager OverlayManager { get; }

    /// <summary>The services of the game that the views need.</summary>
    public GridTileViewDependencies Dependencies { get; }

    public IslandPointerHandlerPriority Priority => IslandPointerHandlerPriority.IslandIsometricGrid;

    public bool AllowWhileBlocked =>
        _inputFilters.IsInteractionAllowed<IBuildingInputFilter>(static filter => filter.CanInteractWithGrid(), out var hasFilter) && hasFilter;

    private Vector2 Origin => new(Transform.WorldPosition.X, Transform.WorldPosition.Y);

    public IEnumerable<BuildingView> Buildings => _views.Values.OfType<BuildingView>();

    /// <summary>The lamps on the pavements of streets.</summary>
    public IEnumerable<GridObjectRendererGroup> StreetLamps =>
        _views.Values.OfType<RoadView>().Select(static road => road.Lamp).OfType<GridObjectRendererGroup>();

    public GridObjectView? GetGridObjectView(IGridObject? gridObject) => gridObject == null ? null : _views.GetValueOrDefault(gridObject);

    /// <summary>Hides the view of a building while the player moves the building.</summary>
    public void HideGridObject(IGridObject gridObject)
    {
        if (GetGridObjectView(gridObject) is { } view)
            view.Object.IsActive = false;
        else
            Log.Error($"GridObject {gridObject} has no View!");
    }

    public void ShowGridObject(IGridObject gridObject)
    {
        if (GetGridObjectView(gridObject) is { } view)
            view.Object.IsActive = true;
    }

    public Vector2 GridPointToWorldPosition(GridPoint point) => Origin + GridPointToLocalPosition(point);

    public Vector2 GridIndexToWorldPosition(GridIndex index) => Origin + GridIndexToLocalPosition(index);

    public GridPoint WorldPositionToGridPoint(Vector2 position) => LocalPositionToGridPoint(position - Origin);

    public GridIndex WorldPositionToGridIndex(Vector2 position) => LocalPositionToGridIndex(position - Origin);

    public IGridObject? FindGridObject(GridPoint point) => IsometricGrid.GetGridObject(point);

    /// <summary>The view of the object on the tile at this position.</summary>
    public GridObjectView? FindGridObjectViewFromWorldSpace(Vector2 position) =>
        GetGridObjectView(FindGridObject(WorldPositionToGridPoint(position)));

    /// <summary>
    /// The tile at which the player is pointing: that of the object whose picture was hit, which may be much higher than its tiles;
    /// otherwise the tile under the pointer.
    /// </summary>
    public GridIndex FindTile(in Hit hit) =>
        hit.Object?.GetInParents<GridTileView>()?.GridObject.Area.Index ?? WorldPositionToGridIndex(hit.Point);

    /// <summary>Returns the views of all objects whose pictures are at a point of the screen, from front to back.</summary>
    public static IEnumerable<GridTileView> FindViews(Vector2 position)
    {
        List<Hit> hits = [];
        Application.Current.Events.FindHits(position, hits);
        return hits.Select(static hit => hit.Object?.GetInParents<GridTileView>()).OfType<GridTileView>().Where(static view => view.IsLive);
    }

    /// <summary>Whether a building hides this point of a picture behind it.</summary>
    public bool IsBehindBuilding(GridObjectRendererGroup pictures, Vector2 point)
    {
        var place = pictures.MainRenderer.SortingOrder;
        return _views.Values.Any(
            view => view is BuildingView other && other.RendererGroup!.MainRenderer.SortingOrder > place && other.Collider.IsHit(point));
    }

    public bool HandlePointerDown(Pointer pointer)
    {
        _pressed.Remove(pointer.Id);
        if (pointer.Button is not PointerButton.Left || FindView(pointer) is not { } view)
            return false;
        _pressed[pointer.Id] = view;
        view.OnPressDown(pointer.Position);
        return true;
    }

    public bool HandlePointerUp(Pointer pointer)
    {
        if (!_pressed.TryGetValue(pointer.Id, out var view) || !view.IsLive)
            return false;
        view.OnPressUp();
        return true;
    }

    public bool HandlePointerClick(Pointer pointer)
    {
        // If the pointer was released over another building than the pressed one, neither is clicked.
        if (!_pressed.Remove(pointer.Id, out var view) || FindView(pointer) != view)
            return false;
        view.OnPressed();
        return true;
    }

    public bool HandleDrag(Pointer pointer)
    {
        if (!_pressed.TryGetValue(pointer.Id, out var view) || !view.IsLive)
            return false;
        view.OnDrag(pointer.Position);
        return true;
    }

    protected override void OnDestroyed() => _islandInput.UnregisterPointerHandler(this);

    private GridTileView? FindView(Pointer pointer)
    {
        if (GetGridObjectView(IsometricGrid.GetGridObject(FindTile(pointer.Current))) is not GridTileView { IsLive: true } view)
            return null;
        return CanTouch(view) ? view : FindBehind(pointer.Position);
    }

    // During a tutorial, only some buildings can be clicked, and others may stand in front of them. Those in front are ignored then.
    private GridTileView? FindBehind(Vector2 position) => FindViews(position).FirstOrDefault(CanTouch);

    private bool CanTouch(GridTileView view) =>
        _inputFilters.IsInteractionAllowed<IBuildingInputFilter>(filter => filter.CanInteractWithBuilding(view.GridObject));

    private void AddView(IGridObject gridObject)
    {
        if (_views.ContainsKey(gridObject))
        {
            Log.Error($"GridObject {gridObject} was already added!");
            return;
        }
        GridObjectView view = gridObject is Road road ? new RoadView(road, this) : GridTileViews.Create(gridObject, this);
        _views.Add(gridObject, view);
        view.Object.SetParent(Object);
        GridObjectViewAddedEvent?.Invoke(view);
    }

    private void RemoveView(IGridObject gridObject)
    {
        if (!_views.Remove(gridObject, out var view))
        {
            Log.Error($"GridObject {gridObject} has no View!");
            return;
        }
        GridObjectViewRemovedEvent?.Invoke(view);
        view.OnGridObjectViewRemoved();
    }

    private void HideTiles(bool hidden)
    {
        foreach (var view in _views.Values)
            (view as GridTileView)?.OnHiddenChanged(hidden);
    }

    private void OnBuildingMoved(IBuilding building, GridIndex previousIndex, IslandId islandId) => ShowGridObject(building);

    private sealed class HiddenTiles
    {
        public bool IsHidden { get; set; }

        public Action<bool>? Changed { get; set; }
    }
}
