using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Travels to and fro on a route of the map, for as long as the way is open.</summary>
public sealed class WorldMapVehicle : Component
{
    private const float Speed = 26;
    private const float Stay = 5;
    private const float Altitude = 65;

    // After so many units it is as high as it flies.
    private const float Climb = 90;

    private double _time;
    private bool _isTravelling;

    public required WorldMapRoute Route { get; init; }

    public required PortalVehicle Vehicle { get; init; }

    private double OneWay => Route.Length / Speed;

    public static WorldMapVehicle Create(SceneObject parent, WorldMapRoute route, PortalBuildingType type, float scale)
    {
        var vehicle = PortalVehicle.Create(parent, type, scale);
        vehicle.SetSortingOrder(vehicle.Flies ? 2 : 1);
        if (!vehicle.Flies)
        {
            vehicle.Object.Add(new TrailRenderer
            {
                SortingLayer = SortingLayer.Roads,
                Width = 14,
                Duration = 2.4f,
                StartColour = Colour.White.WithAlpha(0.45f),
            });
        }
        return vehicle.Object.Add(new WorldMapVehicle { Route = route, Vehicle = vehicle });
    }

    public void SetTravelling(bool isTravelling)
    {
        _isTravelling = isTravelling;
        if (!isTravelling)
            _time = 0;
        Vehicle.SetMaterial(isTravelling ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        Place();
    }

    protected override void OnUpdate()
    {
        if (!_isTravelling)
            return;
        _time = (_time + Application.Current.Clock.Delta) % (2 * (Stay + OneWay));
        Place();
    }

    // First it stays, then it goes there, stays and comes back.
    private void Place()
    {
        var isReturning = _time >= Stay + OneWay;
        var share = (float)Math.Clamp(((_time % (Stay + OneWay)) - Stay) / OneWay, 0, 1);
        var way = Ease.InOut(isReturning ? 1 - share : share);
        var height = Vehicle.Flies ? Altitude * Ease.InOut(MathF.Min(1, MathF.Min(way, 1 - way) * Route.Length / Climb)) : 0;
        Vehicle.Place(Route.GetPoint(way), height, isReturning ? Route.From - Route.To : Route.To - Route.From, _isTravelling);
    }
}
