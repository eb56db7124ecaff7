using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Moves the vehicle of a portal back and forth on a route of the world map while the connection is open.</summary>
public sealed class WorldMapVehicle : Component
{
    private const float Speed = 26;
    private const float StaySeconds = 5;
    private const float Altitude = 65;

    // The distance after which a plane has reached its full height.
    private const float ClimbDistance = 90;

    private readonly WorldMapRoute _route;
    private readonly PortalVehicle _vehicle;
    private double _time;
    private bool _isTravelling;

    internal WorldMapVehicle(SceneObject parent, MapConnection way)
    {
        (_route, _vehicle) = (way.Route, new PortalVehicle(parent, way.Portal, way.Scale));
        _vehicle.SetSortingOrder(_vehicle.Flies ? 2 : 1);
        if (!_vehicle.Flies)
        {
            _vehicle.Object.Add(new TrailRenderer
            {
                SortingLayer = SortingLayer.Roads,
                Width = 14,
                Duration = 2.4f,
                StartColour = Colour.White.WithAlpha(0.45f),
            });
        }
        _vehicle.Object.Add(this);
    }

    private double TravelSeconds => _route.Length / Speed;

    public void SetTravelling(bool isTravelling)
    {
        _isTravelling = isTravelling;
        if (!isTravelling)
            _time = 0;
        _vehicle.SetMaterial(isTravelling ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        Place();
    }

    protected override void OnUpdate()
    {
        if (!_isTravelling)
            return;
        _time = (_time + Application.Current.Clock.Delta) % (2 * (StaySeconds + TravelSeconds));
        Place();
    }

    // The vehicle waits at the start, travels to the end, waits there and returns.
    private void Place()
    {
        var isReturning = _time >= StaySeconds + TravelSeconds;
        var share = (float)Math.Clamp(((_time % (StaySeconds + TravelSeconds)) - StaySeconds) / TravelSeconds, 0, 1);
        var way = Ease.InOut(isReturning ? 1 - share : share);
        var height = _vehicle.Flies ? Altitude * Ease.InOut(MathF.Min(1, MathF.Min(way, 1 - way) * _route.Length / ClimbDistance)) : 0;
        _vehicle.Place(_route.GetPoint(way), height, isReturning ? _route.From - _route.To : _route.To - _route.From, _isTravelling);
    }
}
