using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Stays with something that may move: a part of the interface, or something on an island under a moving camera.</summary>
/// <param name="uiCamera">The camera of the interface.</param>
public abstract class TutorialTransformFollower(Camera uiCamera) : Component
{
    private Func<Rect?>? _find;

    public Camera UICamera => uiCamera;

    /// <summary>Whether it shows a tile, or what stands on tiles.</summary>
    protected bool IsOnGround { get; private set; }

    /// <param name="first">What comes before the target, as long as it is there.</param>
    public void ShowOnUI(Component target, Component? first = null) => Show(() => Find(first) ?? Find(target), isOnGround: false);

    /// <summary>Stays with the picture of something that stands on an island.</summary>
    public void ShowOnIsland(BaseIslandView island, GridObjectView view) => Show(() =>
    {
        if (!view.Exists() || view.RendererGroup == null)
            return null;
        var picture = view.RendererGroup.MainRenderer.Bounds;
        return FindOnScreen(island, picture.Grow(picture.Width * Surroundings));
    });

    public void ShowOnIsland(BaseIslandView island, GridArea area) => Show(() => FindOnScreen(island, area));

    /// <summary>Stays with what hangs above something on an island, or before it.</summary>
    public void ShowOnIsland(BaseIslandView island, Component sign, bool isBefore = false) => Show(
        () => Find(sign) is { } area ? FindOnScreen(island, area) : null,
        isOnGround: isBefore);

    public void Hide()
    {
        _find = null;
        Object.IsActive = false;
    }

    /// <summary>How much of what hangs beside a building belongs to it, as a share of its width.</summary>
    protected virtual float Surroundings => 0;

    /// <param name="area">Where the target is now, in the coordinates of the screen.</param>
    protected abstract void Place(Rect area);

    /// <summary>From the world to the coordinates of the screen.</summary>
    protected Rect ToScreen(Rect area) => Rect.Between(Object.Parent!.Transform.ToLocal(area.Min), Object.Parent.Transform.ToLocal(area.Max));

    /// <summary>Where a tile, or several, are on the screen.</summary>
    protected Rect? FindOnScreen(BaseIslandView island, GridArea area)
    {
        var half = (area.Size.U + area.Size.V) * 0.25f * IsometricProjection.ElementSize;
        var centre = island.Exists() ? island.IsometricGridView.GridPointToWorldPosition(area.Center) : default;
        return FindOnScreen(island, Rect.Between(centre - half, centre + half));
    }

    /// <summary>Where a part of an island is on the screen.</summary>
    protected Rect? FindOnScreen(BaseIslandView island, Rect area) =>
        island.Exists() ? Rect.Between(island.ToInterface(area.Min, UICamera), island.ToInterface(area.Max, UICamera)) : null;

    /// <summary>Where a part of the interface is in the world, if it can be seen.</summary>
    protected static Rect? Find(Component? part) =>
        part is { IsDestroyed: false, Object.IsActiveInScene: true } ? part.Object.Rect.GetWorldRect() : null;

    protected override void OnLateUpdate() => Follow();

    private void Show(Func<Rect?> find, bool isOnGround = true)
    {
        (_find, IsOnGround) = (find, isOnGround);
        Object.IsActive = true;
        Follow();
    }

    // What has gone leaves it where it was.
    private void Follow()
    {
        if (_find?.Invoke() is { } area)
            Place(ToScreen(area));
    }
}
