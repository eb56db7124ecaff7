using System.Numerics;
using Harborside.Game.CityLife;

namespace Harborside.Game.World;

/// <summary>The camera over the map. It sees far things smaller, and zoom is its distance.</summary>
public sealed class WorldMapCameraOperatorView : TouchCameraOperatorView
{
    /// <summary>The farthest at which it rests.</summary>
    public const float SoftMinZoom = 2000;

    /// <summary>The nearest at which it rests.</summary>
    public const float SoftMaxZoom = 800;

    public const float SoftCenterZoom = 1400;

    /// <summary>From here it moves away when the map opens.</summary>
    public const float OpeningZoom = SoftMaxZoom;

    /// <summary>The farthest that fingers can pull it.</summary>
    public const float MinZoom = 2500;

    public const float MaxZoom = 600;

    public WorldMapCameraOperatorView(
        Camera camera, Timing timing, InputDisableRequestHandler inputDisableRequestHandler, CameraInput input, Rect cameraBounds)
        : base(camera, timing, inputDisableRequestHandler, InputHandlerFlags.WorldMapCamera) =>
        FollowFingers(input, cameraBounds);

    protected override float CameraZoom
    {
        get => -CameraToOperate.Transform.Position.Z;
        set => CameraToOperate.Transform.Position = CameraToOperate.Transform.Position with { Z = -value };
    }

    protected override float NearestZoom => SoftMaxZoom;

    // Where there is room for more than the map, it is seen from nearer.
    protected override float FarthestZoom =>
        Math.Clamp(CameraBounds.Width / CameraToOperate.Aspect / 2 / GetHalfHeight(1), SoftCenterZoom, SoftMinZoom);

    protected override (float Nearer, float Farther) ZoomRange => (SoftMaxZoom - MaxZoom, MinZoom - SoftMinZoom);

    /// <summary>Flies to where a part of the map is seen whole, if the window has room for it.</summary>
    public void ShowArea(Rect area, float duration, float? fromZoom = null)
    {
        var halfHeight = MathF.Max(area.Height, area.Width / CameraToOperate.Aspect) / 2;
        var zoom = Math.Clamp(halfHeight / GetHalfHeight(1), SoftCenterZoom, FarthestZoom);
        ScrollAndZoom(null, area.Centre, fromZoom, zoom, duration);
    }

    protected override float GetHalfHeight(float zoom) => CameraToOperate.GetView(CameraToOperate.Transform.Position.Z + zoom).Height / 2;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        StopAllAnimations();
    }
}
