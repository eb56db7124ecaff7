using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Methods that point to something: with the hand, the mask and the camera.</summary>
public abstract partial class TutorialView<TTutorial, TState>
{
    private const float ScrollDuration = 0.6f;

    // If the advisor talks at the bottom, the target is shown above the middle of the screen: its centre at least at the first height, and
    // its lower edge at most the second distance below the middle. Both are shares of half the screen's height.
    private const float HeightAboveText = 0.12f, BottomBelowMiddle = 0.04f;

    // The hand that demonstrates a drag comes from above and leaves the tiles on its way visible.
    private const float SwipeRotation = 25;

    private static readonly Vector2 SwipeOffset = new(5, 0);

    private GroundFrame? _groundFrame;

    /// <summary>Points to a UI component.</summary>
    /// <param name="target">The component.</param>
    /// <param name="canClickInside">Whether the target can be clicked.</param>
    protected void PointTo(Component target, bool canClickInside = true)
    {
        Frame(target, canClickInside);
        _dependencies.TutorialPointer.ShowOnUI(
            target, [.. (TopPopup ?? target).Object.GetInChildren<QVBText>()], [.. target.Object.GetInChildren<QVBText>()]);
    }

    /// <summary>Highlights a component with a frame.</summary>
    protected void Frame(Component target, bool canClickInside = false)
    {
        (_isPointing, _target) = (true, target);
        _dependencies.TutorialMask.CanClickInside = canClickInside;
        _dependencies.TutorialMask.ShowOnUI(GetWithCaption(target));
    }

    /// <summary>Points to an object on the island, and moves the camera there.</summary>
    protected void PointToGridObject(IGridObject? gridObject, bool showPointer = true, float? zoom = IslandCameraOperatorView.TutorialMaxZoom)
    {
        if (gridObject == null || IslandView is not { } island || island.IsometricGridView.GetGridObjectView(gridObject) is not { } view)
            return;
        PointToIsland(island, gridObject.Area);
        if (showPointer)
            ShowPointer(island, view);
        ScrollToGridArea(gridObject.Area, zoom, isAboveWords: true);
    }

    // A finished building has a ribbon in front, which the player must click.
    private void ShowPointer(BaseIslandView island, GridObjectView view)
    {
        if (view.Object.GetInChildren<GridTileIconManager>().FirstOrDefault()?.FindIcon<OpeningBannerOverlay>() is { } ribbon)
            _dependencies.TutorialPointer.ShowOnIsland(island, ribbon.Button, isBefore: true);
        else
            _dependencies.TutorialPointer.ShowOnIsland(island, view);
    }

    /// <summary>Moves the camera to an area on the island, and frames it.</summary>
    protected void PointToGridArea(
        GridArea area, bool showPointer = true, float? zoom = IslandCameraOperatorView.TutorialMaxZoom, Action? onArrived = null)
    {
        if (IslandView is not { } island)
            return;
        PointToIsland(island, area);
        if (showPointer)
            _dependencies.TutorialPointer.ShowOnIsland(island, area);
        ScrollToGridArea(area, zoom, isAboveWords: true, onArrived: onArrived);
    }

    /// <summary>Demonstrates a drag from one tile to another.</summary>
    protected void PointFromTo(GridArea from, GridArea to)
    {
        if (IslandView is not { } island)
            return;
        _dependencies.TutorialSwipingPointer.ShowGridAreaToGridArea(island, from, to);
        _dependencies.TutorialSwipingPointer.SetDirection(SwipeRotation, SwipeOffset);
    }

    /// <summary>Moves the camera to an area.</summary>
    /// <param name="zoom">The zoom, or null to keep the present one.</param>
    /// <param name="duration">The duration in seconds.</param>
    /// <param name="isQueued">Whether to finish the running camera animations first.</param>
    /// <param name="isAboveWords">Whether to show the area above the middle of the screen, because the advisor talks at the bottom.</param>
    /// <param name="onArrived">Called at the end, unless the animation is interrupted.</param>
    protected void ScrollToGridArea(
        GridArea area, float? zoom, float duration = ScrollDuration, bool isQueued = false, bool isAboveWords = false, Action? onArrived = null)
    {
        if (IslandView is not { } island)
            return;
        var place = island.IsometricGridView.GridPointToWorldPosition(area.Center);
        if (isAboveWords && zoom is { } height)
        {
            var bottom = place.Y - ((area.Size.U + area.Size.V) * IsometricGridView.ElementSize.Y / 4);
            place.Y = Math.Min(place.Y - (height * HeightAboveText), bottom + (height * BottomBelowMiddle));
        }
        var way = new CameraAnimationBuilder(duration).SetPosition(null, place);
        if (zoom is { } near)
            way.SetZoom(null, near);
        way.SetFinishedCallback(hasArrived =>
        {
            if (hasArrived)
                onArrived?.Invoke();
        });
        island.CameraOperatorView.StartAnimation(way, stopQueuedAnimations: !isQueued);
    }

    private static Component GetWithCaption(Component target) => target is HUDButton button ? button.ButtonWithCaption : target;

    // The frame lies on the ground, because it would cross the buildings around it on the screen.
    private void PointToIsland(BaseIslandView island, GridArea area)
    {
        _isPointing = true;
        _groundFrame = new GroundFrame(island, area);
    }

    private void HidePointers()
    {
        _groundFrame?.Object.Destroy();
        _groundFrame = null;
        _dependencies.TutorialMask.Hide();
        _dependencies.TutorialPointer.Hide();
        _dependencies.TutorialSwipingPointer.Hide();
        _dependencies.TutorialQuitButtons.Hide();
    }
}
