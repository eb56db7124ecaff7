using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>Travels to and fro on a route of the map, for as long as the way is open.</summary>
public sealed class WorldMapVehicle : Component
{
    private const float Speed = 26;
    private const float Stay = 5;
    private const float FramesPerSecond = 14;

    // After so many units it is as high as it flies.
    private const float Climb = 90;

    private static readonly Vector2 SunFall = new(0.55f, -0.35f);

    private readonly WorldMapRoute _route;
    private readonly float _altitude;
    private readonly Look _there;
    private readonly Look _back;
    private double _time;
    private bool _isTravelling;

    /// <param name="key">As in the names of its pictures.</param>
    /// <param name="altitude">How high it flies; 0 for ships.</param>
    public WorldMapVehicle(WorldMapRoute route, string key, float altitude)
    {
        (_route, _altitude) = (route, altitude);
        _there = Look.Of(key, route.To - route.From);
        _back = Look.Of(key, route.From - route.To);
    }

    public required SpriteRenderer Body { get; init; }

    public required SpriteRenderer Shadow { get; init; }

    private double OneWay => _route.Length / Speed;

    public static WorldMapVehicle Create(SceneObject parent, WorldMapRoute route, string key, float scale, float altitude = 0)
    {
        var vehicle = new SceneObject(key, parent);
        var order = altitude > 0 ? 2 : 1;
        if (altitude == 0)
            vehicle.Add(new TrailRenderer { SortingLayer = SortingLayer.Roads, Width = 14, Duration = 2.4f, StartColour = Colour.White.WithAlpha(0.45f) });
        return vehicle.Add(new WorldMapVehicle(route, key, altitude) { Shadow = AddPicture("Shadow", order - 1), Body = AddPicture("Body", order) });

        SpriteRenderer AddPicture(string name, int order)
        {
            var picture = new SceneObject(name, vehicle);
            picture.Transform.Scale = new Vector2(scale);
            return picture.Add(new SpriteRenderer { SortingOrder = order });
        }
    }

    public void SetTravelling(bool isTravelling)
    {
        _isTravelling = isTravelling;
        if (!isTravelling)
            _time = 0;
        Body.Material = MaterialAssetCollection.GetAsset(isTravelling ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale).Material;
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
        Transform.Position = new Vector3(_route.GetPoint(way), 0);
        var height = _altitude * Ease.InOut(MathF.Min(1, MathF.Min(way, 1 - way) * _route.Length / Climb));
        Body.Transform.Position = new Vector3(0, height, 0);
        Shadow.Transform.Position = new Vector3(SunFall * height, 0);

        var look = isReturning ? _back : _there;
        var frame = _isTravelling ? (int)(Application.Current.Clock.Time * FramesPerSecond) % look.Frames.Count : 0;
        (Body.Sprite, Shadow.Sprite) = (look.Frames[frame], look.Shadows[frame]);
    }

    /// <summary>Its pictures as it heads one way.</summary>
    private sealed record Look(IReadOnlyList<Sprite> Frames, IReadOnlyList<Sprite> Shadows)
    {
        public static Look Of(string key, Vector2 heading)
        {
            var name = $"{key}-{(heading.Y > 0 ? 'n' : 's')}{(heading.X > 0 ? 'e' : 'w')}";
            return new Look(Resources.Pictures.GetFrames(name), Resources.Pictures.GetFrames($"{name}-shadow"));
        }
    }
}
