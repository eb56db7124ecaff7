using System.Collections;
using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Waits at its portal. Once the way is open it leaves from time to time and comes back.</summary>
public sealed class PortalBuildingVehicleView : Component
{
    private const float MoveDuration = 7;
    private const float Altitude = 420;
    private const int AboveHouses = 100_000;

    // In units of the world. The bow is so far ahead of a ship's middle.
    private const float LongestWay = 900, ShortestWay = 200, Bow = 90;

    private static readonly Range<int> TakeOffDelay = new(30, 59);
    private static readonly Range<int> ReturnDelay = new(30, 59);

    // Where it stands, in tiles from the back corner of the portal, and how high the ground is there.
    private static readonly Dictionary<PortalBuildingType, (GridPoint Place, float Height)> Berths = new()
    {
        [PortalBuildingType.Port] = (new(1.36f, 2.20f), 0),
        [PortalBuildingType.CruiseShipPlatform] = (new(2.50f, 4.10f), 0),
        [PortalBuildingType.Airport] = (new(1.05f, 4.00f), 3),
        [PortalBuildingType.HelicopterPlatform] = (new(1.10f, 1.12f), 14),
    };

    private readonly PortalBuilding _portalBuilding;
    private readonly IsometricGridView _grid;
    private readonly PortalVehicle _vehicle;
    private readonly RestartableRoutine _moveRoutine;
    private float _reach = LongestWay;
    private bool _isCalled;

    public PortalBuildingVehicleView(SceneObject parent, PortalBuilding portalBuilding, IsometricGridView grid)
    {
        (_portalBuilding, _grid, _moveRoutine) = (portalBuilding, grid, new RestartableRoutine(this, MoveRoutine));
        _vehicle = new PortalVehicle(parent, portalBuilding.PortalBuildingProperties.PortalBuildingType, scale: 1);
        _vehicle.Object.Add(this);
    }

    // On a mirrored portal everything points the other way.
    private Vector2 Heading => new(_portalBuilding.IsFlipped ? -1 : 1, -0.5f);

    public void SetState(bool expansionUnlocked, bool islandUnlocked)
    {
        _vehicle.SetMaterial(expansionUnlocked ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);
        if (expansionUnlocked && islandUnlocked)
        {
            _moveRoutine.StartRoutine(restartIfPlaying: false);
            return;
        }
        _moveRoutine.StopRoutine();
        Show(0);
    }

    public void SetHidden(bool hidden) => _vehicle.SetHidden(hidden);

    /// <summary>Leaves at once, if it is there.</summary>
    public void Leave() => _isCalled = true;

    private IEnumerator MoveRoutine()
    {
        while (true)
        {
            _isCalled = false;
            var departure = Application.Current.Clock.Time + TakeOffDelay.PickRandom();
            while (!_isCalled && Application.Current.Clock.Time < departure)
                yield return null;
            _reach = FindReach();
            if (_reach < ShortestWay)
                continue;
            for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / MoveDuration)
            {
                Show(Ease.In(time));
                yield return null;
            }
            Show(1);
            yield return new WaitSeconds(ReturnDelay.PickRandom());
            for (var time = 0f; time < 1; time += Application.Current.Clock.Delta / MoveDuration)
            {
                ShowReturn(Ease.In(1 - time));
                yield return null;
            }
            Show(0);
        }
    }

    private (Vector2 Place, float Ground) FindBerth()
    {
        var (berth, ground) = Berths[_vehicle.Type];
        var size = _portalBuilding.Area.Size;
        var place = new Vector2((berth.U - berth.V) * 50, (size.U + size.V - berth.U - berth.V) * 25);
        return (place with { X = place.X * (_portalBuilding.IsFlipped ? -1 : 1) }, ground);
    }

    // Ships vanish before they come to land, or to what people have built in the water.
    private float FindReach()
    {
        if (_vehicle.Flies)
            return _vehicle.Type is PortalBuildingType.HelicopterPlatform ? 500 : LongestWay;
        var parent = _vehicle.Object.Parent!.Transform.WorldPosition;
        var (start, grid) = (new Vector2(parent.X, parent.Y) + FindBerth().Place, _grid.IsometricGrid);
        for (var way = 0f; way < LongestWay; way += 25)
        {
            var index = _grid.WorldPositionToGridIndex(start + (Heading * (way + Bow)));
            if (grid.IsWithinBounds(index) && !_portalBuilding.Area.Contains(index)
                && (grid.GetSurfaceType(index) is not (SurfaceType.Water or SurfaceType.None) || grid.IsOccupied(index)))
                return way;
        }
        return LongestWay;
    }

    // Behind a pier lies land: ships come back the way they left.
    private void ShowReturn(float away)
    {
        if (_vehicle.Flies)
            Show(-away);
        else
            Show(away, isTurned: true);
    }

    /// <param name="away">0 at the berth; 1 when it has left ahead, -1 when it comes from behind.</param>
    private void Show(float away, bool isTurned = false)
    {
        var (place, ground) = FindBerth();
        var distance = MathF.Abs(away);
        var height = ground + (_vehicle.Flies ? Altitude * distance : 0);
        _vehicle.Place(place + (Heading * _reach * away), height, isTurned ? -Heading : Heading, away != 0);
        _vehicle.SetAlpha(MathF.Min(1, (1 - distance) * 4));

        // Who flies is above all houses.
        var world = _vehicle.Transform.WorldPosition;
        var point = _grid.WorldPositionToGridPoint(new Vector2(world.X, world.Y));
        _vehicle.SetSortingOrder(height > ground ? AboveHouses : IsometricProjection.GetSortingOrder(point, new GridSize(1, 1)));
    }
}
