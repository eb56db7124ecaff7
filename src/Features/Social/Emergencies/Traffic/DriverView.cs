using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>
/// A car whose driver asks for a building: it arrives, shows the building in a thought balloon, and drives on or turns back after the
/// answer.
/// </summary>
public sealed class DriverView : Component
{
    private const float CarSize = 210, BuildingWidth = 210, BuildingHeight = 170;

    private static readonly string[] Cars = ["runabout", "parcelVan", "marketPickup"];

    // Compass heading of the car's picture, and the movement on the screen, along an isometric road. "Ahead" is towards the thought
    // balloon.
    private readonly (string Heading, Vector2 Way) _ahead, _behind;

    private readonly Image _car = Build.Picture(null, CarSize, CarSize);
    private readonly BuildingPicture _building = Build.Building(BuildingWidth, BuildingHeight);
    private readonly Tweener _arrival, _drivingOn, _turningBack;
    private int _number;

    public DriverView()
    {
        (_ahead, _behind) = TextDirection.IsRightToLeft
            ? (("sw", new Vector2(-420, -210)), ("ne", new Vector2(360, 180)))
            : (("se", new Vector2(420, -210)), ("nw", new Vector2(-360, 180)));
        var thought = Build.Speech(_building);
        var row = Build.Row(Build.Near, _car.ToEnd(), thought).Object;
        _arrival = row.Add(new Tweener(
            Tween.Shift(_behind.Way, Vector2.Zero).On(_car).Over(0.45f, Ease.Out),
            Tween.Scale(0, 1).On(thought).After(0.3f).Over(0.25f, Ease.BackOut)));
        _drivingOn = row.Add(Leaving(_ahead.Way));
        _turningBack = row.Add(Leaving(_behind.Way));
        row.Add(this);

        Tweener Leaving(Vector2 way) => new(
            Tween.Scale(1, 0).On(thought).Over(0.15f, Ease.In), Tween.Shift(Vector2.Zero, way).On(_car).Over(0.75f, Ease.In));
    }

    public void Ask(TrafficTurmoilQuest quest)
    {
        _number++;
        _car.Material = RoadAgentColorSchemeSettings.Cars.ColorSchemes.PickRandom()!.Material;
        _car.Sprite = GetCar(_ahead.Heading);
        _building.Show(quest.TargetBuilding.Properties, new VisitingBuildingImageData(quest.TargetBuilding));
        _arrival.PlayFromStart();
    }

    public void Leave(bool knowsTheWay)
    {
        _car.Sprite = GetCar((knowsTheWay ? _ahead : _behind).Heading);
        (knowsTheWay ? _drivingOn : _turningBack).PlayFromStart();
    }

    private Sprite GetCar(string heading) => Resources.Pictures[$"{Cars[_number % Cars.Length]}-{heading}"];
}
