namespace Harborside.Studio;

/// <summary>All kinds of roads in all shapes. The names contain the sides on which the road continues.</summary>
public sealed class RoadCatalogue : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. InAllShapes("street", shape => new Street(shape)),
        .. InAllShapes("oneWayStreet", shape => new Street(shape, isOneWay: true)),
        .. InAllShapes("footpath", shape => new Trail(shape, TrailKind.Stone)),
        .. InAllShapes("mudTrack", shape => new Trail(shape, TrailKind.Mud)),
        .. InAllShapes("snowPath", shape => new Trail(shape, TrailKind.Snow)),
        .. InAllShapes("canal", shape => new Canal(shape)),
        .. InAllShapes("street", shape => new StoneBridge(shape, new Street(shape)), "-bridge"),
        .. InAllShapes("oneWayStreet", shape => new StoneBridge(shape, new Street(shape, isOneWay: true)), "-bridge"),
        .. InAllShapes("footpath", shape => new PlankBridge(shape, TrailKind.Stone), "-bridge"),
        .. InAllShapes("mudTrack", shape => new PlankBridge(shape, TrailKind.Mud), "-bridge"),
        .. InAllShapes("snowPath", shape => new PlankBridge(shape, TrailKind.Snow), "-bridge"),
        .. InAllShapes("street", shape => new Street(shape, hasZebra: true), "-zebra").Where(IsStraight),
        .. InAllShapes("oneWayStreet", shape => new Street(shape, isOneWay: true, hasZebra: true), "-zebra").Where(IsStraight),
        .. new[] { Sides.NW, Sides.NE, Sides.SW, Sides.SE }.Select(side =>
            new TerrainPicture(Category.Roads, $"road-planks-{side}".ToLowerInvariant(), new RoadShape(Sides.None), new ParapetPlanks(side))),
    ];

    private static bool IsStraight(TerrainPicture picture) => picture.Shape.IsStraight;

    private static IEnumerable<TerrainPicture> InAllShapes(string kind, Func<RoadShape, ITerrain> build, string ending = "")
    {
        for (var number = 0; number < 16; number++)
        {
            var shape = new RoadShape((Sides)number);
            yield return new TerrainPicture(Category.Roads, $"road-{kind}{NameOf(shape)}{ending}", shape, build(shape));
        }
    }

    private static string NameOf(RoadShape shape) =>
        string.Concat(new[] { Sides.NW, Sides.NE, Sides.SW, Sides.SE }.Where(shape.GoesOn).Select(side => $"-{side}".ToLowerInvariant()));
}
