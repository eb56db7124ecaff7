using System.Collections;
using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows the ship, plane or helicopter of a portal. Once the connection is open, it leaves from time to time and returns.
/// </summary>
public sealed class PortalBuildingVehicleView : Component
{
    private const float MoveDuration = 7, ShipArrivalDuration = 12;
    private const float Altitude = 420;
    private const int SortingOrderInFlight = 100_000;

    // In units of the island: the maximum length of a trip, the minimum length for which a ship leaves, and the distance from the middle of
    // a ship to its bow.
    private const float MaxTripLength = 900, MinTripLength = 200, BowDistance = 90;

    // Short, so that the player who has just opened the connection sees the departure.
    private static readonly Range<int> TakeOffDelay = new(10, 29);

    private static readonly Range<int> ReturnDelay = new(30, 59);

    // The position of each vehicle at its portal, in tiles from the back corner; the height of the ground there; and for ships the distance at
    // which they have room to turn.
    private static readonly Dictionary<PortalBuildingType, (GridPoint Place, float Height, float Room)> Berths = new()
    {
        [PortalBuildingType.Port] = (new(1.36f, 2.20f), 0, 110),
        [PortalBuildingType.CruiseShipPlatform] = (new(2.50f, 4.10f), 0, 200),
        [PortalBuildingType.Airport] = (new(1.05f, 4.00f), 3, 0),
        [PortalBuildingType.HelicopterPlatform] = (new(1.10f, 1.12f), 14, 0),
    };

    private readonly PortalBuilding _portalBuilding;
    private readonly IsometricGridView _grid;
    private readonly PortalVehicle _vehicle;
    private readonly RestartableRoutine _moveRoutine;
    private float _tripLength = MaxTripLength;

    public PortalBuildingVehicleView(SceneObject parent, PortalBuilding portalBuilding, IsometricGridView grid)
    {
        _portalBuilding = portalBuilding;
        _grid = grid;
        _moveRoutine = new RestartableRoutine(this, MoveRoutine);
        _vehicle = new PortalVehicle(parent, portalBuilding.PortalBuildingProperties.PortalBuildingType, scale: 1);
        _vehicle.Object.Add(this);
    }

    // Portals can be mirrored; then the vehicle points in the other direction.
    private Vector2 Heading => new(_portalBuilding.IsFlipped ? -1 : 1, -0.5f);

    public void SetState(bool expansionUnlocked, bool islandUnlocked)
    {
        var isOpen = expansionUnlocked && islandUnlocked;
        _vehicle.SetMaterial(isOpen ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        if (isOpen)
        {
            _moveRoutine.StartRoutine(restartIfPlaying: false);
            return;
        }
        _moveRoutine.StopRoutine();
        Show(0);
    }

    public void SetHidden(bool hidden) => _vehicle.SetHidden(hidden);

    private IEnumerator MoveRoutine()
    {
        Show(0);
        while (true)
        {
            yield return new WaitSeconds(TakeOffDelay.PickRandom());
            _tripLength = FindTripLength();
            if (_tripLength < MinTripLength)
                continue;
            for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / MoveDuration)
            {
                Show(Ease.In(time));
                yield return null;
            }
            Show(1);
            yield return new WaitSeconds(ReturnDelay.PickRandom());
            if (!_vehicle.Flies)
                yield return new WaitForPictures(_vehicle.TurningPictures);
            for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / (_vehicle.Flies ? MoveDuration : ShipArrivalDuration))
            {
                // Planes return from behind. Ships return on the way on which they left, because there is land behind a pier.
                Show(_vehicle.Flies ? -Ease.In(1 - time) : Ease.In(1 - time), isArriving: true);
                yield return null;
            }
            Show(0);
        }
    }

    private (Vector2 Place, float Ground, float Room) FindBerth()
    {
        var (berth, ground, room) = Berths[_vehicle.Type];
        var size = _portalBuilding.Area.Size;
        var place = new Vector2((berth.U - berth.V) * 50, (size.U + size.V - berth.U - berth.V) * 25);
        return (place with { X = place.X * (_portalBuilding.IsFlipped ? -1 : 1) }, ground, room);
    }

    // Ships disappear before they reach land or a building in the water.
    private float FindTripLength()
    {
        if (_vehicle.Flies)
            return _vehicle.Type is PortalBuildingType.HelicopterPlatform ? 500 : MaxTripLength;
        var parent = _vehicle.Object.Parent!.Transform.WorldPosition;
        var start = new Vector2(parent.X, parent.Y) + FindBerth().Place;
        return Fairway.FindLength(_grid, _portalBuilding.Area, start, Heading, BowDistance, MaxTripLength);
    }

    /// <param name="away">0 at the portal, 1 at the end of the trip, -1 at the same distance behind the portal.</param>
    private void Show(float away, bool isArriving = false)
    {
        var (place, ground, room) = FindBerth();
        var distance = MathF.Abs(away);
        var height = ground + (_vehicle.Flies ? Altitude * distance : 0);
        if (isArriving && !_vehicle.Flies)
            _vehicle.PlaceArriving(place, Heading, _tripLength * away, room);
        else
            _vehicle.Place(place + (Heading * _tripLength * away), height, Heading, away != 0);
        _vehicle.SetAlpha(MathF.Min(1, (1 - distance) * 4));

        // Flying vehicles are in front of all buildings.
        if (height > ground)
            _vehicle.SetSortingOrder(SortingOrderInFlight);
        else
            _vehicle.SortAmongBuildings(_grid);
    }
}
