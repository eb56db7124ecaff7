using System.Collections;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Plays the camera tour of an island: first a view of the whole island, then a descent to where the town begins.</summary>
public sealed class IslandCinematicView : Component
{
    private const float AnimationDuration = 3;

    // The share of the tour in which the camera stays far away.
    private const float Rest = 1 / 3f;

    private static readonly CinematicHUDRequest CinematicHUDRequest = new();

    private readonly InputDisableRequest _inputDisableRequest = new(InputDisableRequestSource.IslandCinematic, InputHandlerFlags.Island);
    private readonly HUDRegionHideRequest _hudRegionHideRequest = new(HUDRegionHideRequestSource.IslandCinematic, HUDRegionFlags.All);
    private readonly IslandViewDependencies _dependencies;
    private readonly IslandCameraOperatorView _camera;
    private Routine? _animationRoutine;

    /// <param name="island">The view of the island, which is on the screen already.</param>
    /// <param name="islandCinematic">Null for islands without a tour.</param>
    /// <param name="camera">The tour ends at the position where this camera is when the tour starts.</param>
    public IslandCinematicView(
        SceneObject island, IslandCinematic? islandCinematic, IslandViewDependencies dependencies, IslandCameraOperatorView camera)
    {
        (_dependencies, _camera) = (dependencies, camera);
        island.Add(this);
        if (islandCinematic is not { } cinematic)
            return;
        cinematic.TryShowCinematic(forceShow: false);
        if (cinematic.IsShowingCinematic)
            StartAnimation();
        Listen(StartAnimation, on => cinematic.ShowCinematicEvent += on, on => cinematic.ShowCinematicEvent -= on);

        void StartAnimation()
        {
            _animationRoutine?.Stop();
            _animationRoutine = StartRoutine(AnimationRoutine(cinematic));
        }
    }

    /// <summary>Raised when the tour starts and when it ends.</summary>
    public event Action<bool>? IsShowingCinematicChangedEvent;

    public bool IsShowingCinematic => _animationRoutine != null;

    protected override void OnDestroyed()
    {
        if (IsShowingCinematic)
            RestoreControls();
    }

    private IEnumerator AnimationRoutine(IslandCinematic cinematic)
    {
        IsShowingCinematicChangedEvent?.Invoke(true);
        IsometricGridView.TilesHidden = false;
        _dependencies.HUDRegionUpdater.RequestHide(_hudRegionHideRequest, hideInstant: true);
        _dependencies.InputDisableRequestHandler.RequestDisableInput(_inputDisableRequest);

        // Clouds or popups would hide the tour, so it waits until they are gone.
        var start = _camera.CameraPosition;
        _camera.StopAllAnimations();
        (_camera.Zoom, _camera.CameraPosition) = (IslandCameraOperatorView.MinZoom, _camera.CenterPosition);
        while (CinematicEffect.Instance is { IsShowing: true } || _dependencies.PopupManagerView.IsShowingPopup)
            yield return null;

        _dependencies.CinematicHUD.Show(CinematicHUDRequest);
        _camera.StartAnimation(
            new CameraAnimationBuilder(AnimationDuration)
                .SetPosition(null, start, Descend)
                .SetZoom(null, IslandCameraOperatorView.CenterZoom, Descend),
            stopQueuedAnimations: true);

        // The bars are gone when the tour ends, because the advisor may appear at once.
        yield return new WaitSeconds(AnimationDuration - CinematicHUD.FadeDuration);
        _dependencies.CinematicHUD.Hide(CinematicHUDRequest);
        yield return new WaitSeconds(CinematicHUD.FadeDuration);

        RestoreControls();
        cinematic.StopCinematic();
        _animationRoutine = null;
        IsShowingCinematicChangedEvent?.Invoke(false);
    }

    private void RestoreControls()
    {
        _dependencies.CinematicHUD.Hide(CinematicHUDRequest);
        _dependencies.HUDRegionUpdater.RequestShow(_hudRegionHideRequest, showInstant: false);
        _dependencies.InputDisableRequestHandler.RequestEnableInput(_inputDisableRequest);
    }

    private static float Descend(float progress) => Ease.InOut(MathF.Max(0, (progress - Rest) / (1 - Rest)));
}
