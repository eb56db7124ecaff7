using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The driver whose turn it is: he comes, thinks of a building, and drives on or turns back.</summary>
public sealed class DriverView : Component
{
    private const float CarSize = 210, HouseWidth = 210, HouseHeight = 170;

    private static readonly string[] Cars = ["redRunabout", "blueRunabout", "patientTaxi", "whiteRunabout"];

    // Along a road, as it lies on the screen.
    private static readonly Vector2 Ahead = new(420, -210), Behind = new(-360, 180);

    private int _number;

    public required Image Car { get; init; }

    public required Image House { get; init; }

    public required Component Thought { get; init; }

    /// <summary>Lets him come and ask.</summary>
    public required Tweener Arrival { get; init; }

    public required Tweener DriveOn { get; init; }

    public required Tweener TurnBack { get; init; }

    public static DriverView Create()
    {
        var (car, house) = (Build.Picture(null, CarSize, CarSize), Build.Picture(null, HouseWidth, HouseHeight));
        var thought = Build.Speech(house);
        var row = Build.Row(Build.Near, car.ToEnd(), thought);
        return row.Object.Add(new DriverView
        {
            Car = car,
            House = house,
            Thought = thought,
            Arrival = row.Object.Add(new Tweener(
                Tween.Shift(Behind, Vector2.Zero).On(car).Over(0.45f, Ease.Out), Tween.Scale(0, 1).On(thought).After(0.3f).Over(0.25f, Ease.BackOut))),
            DriveOn = row.Object.Add(Leaving(Ahead)),
            TurnBack = row.Object.Add(Leaving(Behind)),
        });

        Tweener Leaving(Vector2 way) => new(
            Tween.Scale(1, 0).On(thought).Over(0.15f, Ease.In), Tween.Shift(Vector2.Zero, way).On(car).Over(0.75f, Ease.In));
    }

    public void Ask(TrafficTurmoilQuest quest)
    {
        _number++;
        Car.Sprite = GetCar("se");
        House.Sprite = GetPicture(quest.TargetBuilding);
        Arrival.PlayFromStart();
    }

    public void Leave(bool knowsTheWay)
    {
        Car.Sprite = GetCar(knowsTheWay ? "se" : "nw");
        (knowsTheWay ? DriveOn : TurnBack).PlayFromStart();
    }

    /// <summary>As it looks on the island.</summary>
    internal static Sprite GetPicture(VisitingBuilding building) =>
        UI.House.GetPicture(building.Properties, new ManualBuildingImageData(building.AccessoryIndex, building.CurrentLevel));

    private Sprite GetCar(string heading) => Resources.Pictures[$"{Cars[_number % Cars.Length]}-{heading}"];
}
