using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>How a tutorial shows what it is about: with a hand, a light and the camera.</summary>
public abstract partial class TutorialView<TTutorial, TState>
{
    private const float ScrollDuration = 0.6f;

    // How far above the middle of the screen a thing lies when somebody talks below, and how far its foot may reach down, in shares of half the
    // screen.
    private const float HeightAboveWords = 0.12f, FootBelowMiddle = 0.04f;

    /// <summary>Shows what to press.</summary>
    /// <param name="caption">A few words, where the advisor would stand in the way.</param>
    /// <param name="isAlone">Whether everything else may sleep.</param>
    /// <param name="first">What has to be pressed before, as long as it is there.</param>
    /// <param name="canClickInside">Whether it is to be pressed, or only looked at.</param>
    protected void PointTo(Component target, UIText caption = default, bool isAlone = true, Component? first = null, bool canClickInside = true)
    {
        if (isAlone)
            Frame(target, canClickInside);
        _isPointing = true;
        if (GetWhole(target).Object.Get<HUDRegion>() is { } region)
            Stage.Game.Get<IntroducedHUDParts>().Add(region.HudRegionType);
        if (!caption.IsEmpty)
        {
            _dependencies.TutorialCaption.ShowOnUI(
                target, caption, IslandView is IslandView { BuildingBuilderView.PreviewView: { } inHand } island ? (island, inHand) : null, first);
        }
        var around = TopPopup ?? target;
        _dependencies.TutorialPointer.ShowOnUI(
            target, first, [.. around.Object.GetInChildren<QVBText>()],
            [_dependencies.TutorialCaption.Text, .. (isAlone ? target : around).Object.GetInChildren<QVBText>()]);
    }

    /// <summary>Lights up what is talked about.</summary>
    protected void Frame(Component target, bool canClickInside = false)
    {
        LightUp(canClickInside);
        _dependencies.TutorialMask.ShowOnUI(GetWhole(target));
    }

    /// <summary>Lets the player watch how something is built, and then cut its ribbon.</summary>
    protected void ShowSite(IBuilding? site, UIText invitation)
    {
        if (site is { State: BuildingState.WaitingForConstructionFinish })
        {
            PointToGridObject(site);
            Ask(invitation);
        }
        else if (site != null)
        {
            ScrollTo(site.Area, IslandCameraOperatorView.TutorialMaxZoom, isAboveWords: true);
        }
    }

    /// <summary>Lights up something on the island and goes there.</summary>
    protected void PointToGridObject(IGridObject? gridObject, bool showPointer = true, float? zoom = IslandCameraOperatorView.TutorialMaxZoom)
    {
        if (gridObject == null || IslandView is not { } island || island.IsometricGridView.GetGridObjectView(gridObject) is not { } view)
            return;
        ShowTown();
        LightUp(canClickInside: true);
        _dependencies.TutorialMask.ShowOnIsland(island, view);
        if (showPointer)
            ShowPointer(island, view);
        ScrollTo(gridObject.Area, zoom, isAboveWords: true);
    }

    // What the player is to cut is the ribbon.
    private void ShowPointer(BaseIslandView island, GridObjectView view)
    {
        if (view.Object.GetInChildren<GridTileIconManager>().FirstOrDefault()?.FindIcon<OpeningBannerOverlay>() is { } ribbon)
            _dependencies.TutorialPointer.ShowOnIsland(island, ribbon.Button, isBefore: true);
        else
            _dependencies.TutorialPointer.ShowOnIsland(island, view);
    }

    /// <inheritdoc cref="PointToGridObject"/>
    protected void PointToGridArea(
        GridArea area, bool showPointer = true, float? zoom = IslandCameraOperatorView.TutorialMaxZoom, UIText caption = default,
        Action? onArrived = null)
    {
        if (IslandView is not { } island)
            return;
        LightUp(canClickInside: true);
        _dependencies.TutorialMask.ShowOnIsland(island, area);
        if (showPointer)
            _dependencies.TutorialPointer.ShowOnIsland(island, area);
        if (!caption.IsEmpty)
            _dependencies.TutorialCaption.ShowOnIsland(island, area, caption);
        ScrollTo(area, zoom, isAboveWords: caption.IsEmpty, onArrived: onArrived);
    }

    /// <summary>Lights up the balloon above something on the island.</summary>
    protected void PointToBalloon<T>(IGridObject gridObject)
        where T : GridTileIcon
    {
        ShowTown();
        if (IslandView is not { } island
            || island.IsometricGridView.GetGridObjectView(gridObject)?.Object.GetInChildren<GridTileIconManager>().First().FindIcon<T>() is not { } balloon)
        {
            return;
        }
        LightUp(canClickInside: true);
        _dependencies.TutorialMask.ShowOnIsland(island, balloon);
        _dependencies.TutorialPointer.ShowOnIsland(island, balloon);
        ScrollTo(gridObject.Area, IslandCameraOperatorView.TutorialMaxZoom, isAboveWords: true);
    }

    /// <summary>Shows a stroke from one tile to another.</summary>
    protected void PointFromTo(GridArea from, GridArea to)
    {
        if (IslandView is { } island)
            _dependencies.TutorialSwipingPointer.ShowGridAreaToGridArea(island, from, to);
    }

    /// <param name="isQueued">Whether the camera first ends what it is doing.</param>
    /// <param name="isAboveWords">Whether it shall lie higher than the middle of the screen, where nobody talks.</param>
    protected void ScrollTo(
        GridArea area, float? zoom, float duration = ScrollDuration, bool isQueued = false, bool isAboveWords = false, Action? onArrived = null)
    {
        if (IslandView is not { } island)
            return;
        var place = island.IsometricGridView.GridPointToWorldPosition(area.Center);
        if (isAboveWords && zoom is { } height)
        {
            var foot = place.Y - ((area.Size.U + area.Size.V) * IsometricProjection.ElementSize.Y / 4);
            place.Y = Math.Min(place.Y - (height * HeightAboveWords), foot + (height * FootBelowMiddle));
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

    // Nobody finds a building while he looks at the ground below it.
    private static void ShowTown() => IsometricGridView.TilesHidden = false;

    private static Component GetWhole(Component target) => target is HUDButton button ? button.Whole : target;

    private void LightUp(bool canClickInside)
    {
        _isPointing = true;
        _dependencies.TutorialMask.CanClickInside = canClickInside;
    }

    private void HidePointers()
    {
        _dependencies.TutorialMask.Hide();
        _dependencies.TutorialPointer.Hide();
        _dependencies.TutorialSwipingPointer.Hide();
        _dependencies.TutorialCaption.Hide();
        _dependencies.TutorialQuitButton.Hide();
    }
}
