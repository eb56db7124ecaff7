using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>The camera of the world map. It shows the map in perspective, and its zoom value is the distance from the map.</summary>
public sealed class WorldMapCameraOperatorView : TouchCameraOperatorView
{
    /// <summary>The largest distance at which the camera stays.</summary>
    public const float SoftMinZoom = 2000;

    /// <summary>The smallest distance at which the camera stays. The camera moves away from it when the map opens.</summary>
    public const float SoftMaxZoom = 800;

    public const float SoftCenterZoom = 1400;

    /// <summary>The largest distance while the player zooms. Afterwards the camera returns to <see cref="SoftMinZoom"/>.</summary>
    public const float MinZoom = 2500;

    public const float MaxZoom = 600;

    /// <summary>How far the player has to drag the map, in pixels, before <see cref="Interacting"/> is true.</summary>
    public const float DragInteractingThreshold = 20;

    private float _totalDragDistance;

    public WorldMapCameraOperatorView(
        Camera camera, Timing timing, InputDisableRequestHandler inputDisableRequestHandler, CameraInput input, Rect cameraBounds)
        : base(camera, timing, inputDisableRequestHandler, InputHandlerFlags.WorldMapCamera)
    {
        ConnectInput(input, cameraBounds);
        Listen<Action<PinchEventData>>(
            drag => _totalDragDistance += drag.Delta.Length(), on => input.PinchEvent += on, on => input.PinchEvent -= on);
        Listen<Action<PinchEventData>>(_ => _totalDragDistance = 0, on => input.EndPinchEvent += on, on => input.EndPinchEvent -= on);
    }

    /// <summary>Whether the player is dragging the map, so that releasing it isn't a click on an island.</summary>
    public bool Interacting => _totalDragDistance > DragInteractingThreshold;

    protected override float DefaultZoomSmoothTime => 0.25f;

    protected override float CameraZoom
    {
        get => -CameraToOperate.Transform.Position.Z;
        set => CameraToOperate.Transform.Position = CameraToOperate.Transform.Position with { Z = -value };
    }

    protected override float NearestZoom => SoftMaxZoom;

    // In wide windows, the camera stays closer, so that the window doesn't show more than the width of the map.
    protected override float FarthestZoom =>
        Math.Clamp(CameraBounds.Width / CameraToOperate.Aspect / 2 / GetHalfHeight(1), SoftCenterZoom, SoftMinZoom);

    protected override (float Nearer, float Farther) ZoomRange => (SoftMaxZoom - MaxZoom, MinZoom - SoftMinZoom);

    protected override float GetHalfHeight(float zoom) => CameraToOperate.GetView(CameraToOperate.Transform.Position.Z + zoom).Height / 2;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _totalDragDistance = 0;
        StopAllAnimations();
    }

    protected override void OnInputDisabled()
    {
        base.OnInputDisabled();
        _totalDragDistance = 0;
    }
}
