using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The driver whose turn it is: he comes, thinks of a building, and drives on or turns back.</summary>
public sealed class DriverView : Component
{
    private const float CarSize = 210, HouseWidth = 210, HouseHeight = 170;

    private static readonly string[] Cars = ["redRunabout", "blueRunabout", "patientTaxi", "whiteRunabout"];

    // Along a road, as it lies on the screen; towards the thought.
    private readonly (string Heading, Vector2 Way) _ahead, _behind;

    private Tweener _arrival = null!;
    private Tweener _drivingOn = null!;
    private Tweener _turningBack = null!;
    private int _number;

    private DriverView() => (_ahead, _behind) = Reading.IsRightToLeft
        ? (("sw", new Vector2(-420, -210)), ("ne", new Vector2(360, 180)))
        : (("se", new Vector2(420, -210)), ("nw", new Vector2(-360, 180)));

    public required Image Car { get; init; }

    public required Image House { get; init; }

    public required Component Thought { get; init; }

    public static DriverView Create()
    {
        var (car, house) = (Build.Picture(null, CarSize, CarSize), Build.Picture(null, HouseWidth, HouseHeight));
        var thought = Build.Speech(house);
        var row = Build.Row(Build.Near, car.ToEnd(), thought);
        return row.Object.Add(new DriverView { Car = car, House = house, Thought = thought });
    }

    public void Ask(TrafficTurmoilQuest quest)
    {
        _number++;
        Car.Sprite = GetCar(_ahead.Heading);
        House.Sprite = GetPicture(quest.TargetBuilding);
        _arrival.PlayFromStart();
    }

    public void Leave(bool knowsTheWay)
    {
        Car.Sprite = GetCar((knowsTheWay ? _ahead : _behind).Heading);
        (knowsTheWay ? _drivingOn : _turningBack).PlayFromStart();
    }

    protected override void OnCreated()
    {
        _arrival = Object.Add(new Tweener(
            Tween.Shift(_behind.Way, Vector2.Zero).On(Car).Over(0.45f, Ease.Out),
            Tween.Scale(0, 1).On(Thought).After(0.3f).Over(0.25f, Ease.BackOut)));
        _drivingOn = Object.Add(Leaving(_ahead.Way));
        _turningBack = Object.Add(Leaving(_behind.Way));

        Tweener Leaving(Vector2 way) => new(
            Tween.Scale(1, 0).On(Thought).Over(0.15f, Ease.In), Tween.Shift(Vector2.Zero, way).On(Car).Over(0.75f, Ease.In));
    }

    /// <summary>As it looks on the island.</summary>
    internal static Sprite GetPicture(VisitingBuilding building) =>
        UI.House.GetPicture(building.Properties, new ManualBuildingImageData(building.AccessoryIndex, building.CurrentLevel));

    private Sprite GetCar(string heading) => Resources.Pictures[$"{Cars[_number % Cars.Length]}-{heading}"];
}
