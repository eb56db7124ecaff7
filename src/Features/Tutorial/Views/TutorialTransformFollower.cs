using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Follows a target that may move on the screen: a UI component, or something on an island while the camera moves.</summary>
/// <param name="uiCamera">The camera of the UI canvas.</param>
public abstract class TutorialTransformFollower(Camera uiCamera) : Component
{
    private Func<Rect?>? _find;
    private Tweener? _appearance;

    public Camera UICamera => uiCamera;

    /// <summary>Whether the target is a tile or a building, not a UI component or a balloon.</summary>
    protected bool IsOnGround { get; private set; }

    /// <summary>Follows a UI component.</summary>
    public void ShowOnUI(Component target) => Show(() => Find(target), isOnGround: false);

    /// <summary>Follows a building or another object on an island.</summary>
    public void ShowOnIsland(BaseIslandView island, GridObjectView view) => Show(() => FindOnScreen(island, view));

    public void ShowOnIsland(BaseIslandView island, GridArea area) => Show(() => FindOnScreen(island, area));

    /// <summary>Follows a balloon or sign at an object on an island.</summary>
    /// <param name="sign">The balloon or sign.</param>
    /// <param name="isBefore">Whether the sign is in front of the object, like the ribbon of a finished building, and not above it.</param>
    public void ShowOnIsland(BaseIslandView island, Component sign, bool isBefore = false) => Show(
        () => Find(sign) is { } area ? FindOnScreen(island, area) : null,
        isOnGround: isBefore);

    /// <summary>Follows a component on the world map.</summary>
    /// <param name="mapCamera">The camera that shows the map.</param>
    public void ShowOnWorldMap(Camera mapCamera, Component target)
    {
        Show(() => Find(target) is { } area ? Rect.Between(ToInterface(area.Min), ToInterface(area.Max)) : null, isOnGround: false);

        Vector2 ToInterface(Vector2 place) => UICamera.ScreenToWorld(mapCamera.WorldToScreen(new Vector3(place, 0)));
    }

    /// <summary>Hides it at the end of the frame, unless it is shown again before that.</summary>
    public void Hide() => _find = null;

    /// <summary>Updates the position. Called in each frame.</summary>
    /// <param name="area">The present area of the target, in the coordinates of the parent.</param>
    protected abstract void Place(Rect area);

    /// <summary>Called before a new target is shown.</summary>
    protected virtual void OnTargetChanged()
    {
    }

    /// <summary>Converts an area from the UI's world coordinates to the coordinates of the parent.</summary>
    protected Rect ToScreen(Rect area) => Rect.Between(Object.Parent!.Transform.ToLocal(area.Min), Object.Parent.Transform.ToLocal(area.Max));

    /// <summary>Returns the area of an object's picture in the UI's world coordinates.</summary>
    protected Rect? FindOnScreen(BaseIslandView island, GridObjectView view) =>
        view is { IsDestroyed: false, RendererGroup: { } pictures } ? FindOnScreen(island, pictures.MainRenderer.Bounds) : null;

    /// <summary>Returns the area of tiles in the UI's world coordinates.</summary>
    protected Rect? FindOnScreen(BaseIslandView island, GridArea area)
    {
        var half = (area.Size.U + area.Size.V) * 0.25f * IsometricGridView.ElementSize;
        var centre = island.Exists() ? island.IsometricGridView.GridPointToWorldPosition(area.Center) : default;
        return FindOnScreen(island, Rect.Between(centre - half, centre + half));
    }

    /// <summary>
    /// Converts an area from the island's world coordinates to those of the UI. Returns null if the island no longer exists.
    /// </summary>
    protected Rect? FindOnScreen(BaseIslandView island, Rect area) =>
        island.Exists() ? Rect.Between(island.ToInterface(area.Min, UICamera), island.ToInterface(area.Max, UICamera)) : null;

    /// <summary>Returns the area of a UI component in world coordinates, or null if it isn't visible.</summary>
    protected static Rect? Find(Component? part) =>
        part is { IsDestroyed: false, Object.IsActiveInScene: true } ? part.Object.Rect.GetWorldRect() : null;

    // Waits until a popup that is closing has disappeared.
    protected override void OnEnabled()
    {
        _appearance ??= Object.Add(new Tweener(Tween.Fade(0, 1).After(0.12f).Over(0.12f, Ease.Linear)));
        _appearance.PlayFromStart();
    }

    protected override void OnLateUpdate()
    {
        if (_find == null)
            Object.IsActive = false;
        else
            UpdatePosition();
    }

    private void Show(Func<Rect?> find, bool isOnGround = true)
    {
        (_find, IsOnGround) = (find, isOnGround);
        OnTargetChanged();
        Object.IsActive = true;
        UpdatePosition();
    }

    // If the target has disappeared, the position stays the same.
    private void UpdatePosition()
    {
        if (_find?.Invoke() is { } area)
            Place(ToScreen(area));
    }
}
