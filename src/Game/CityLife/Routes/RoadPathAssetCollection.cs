using System.Numerics;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// The shapes of all paths across a tile: from each side to each side, and those that begin or end in the centre. Traffic keeps right.
/// </summary>
public sealed class RoadPathAssetCollection
    : AssetCollection<RoadPathAssetCollection, WalkerPathType, Dictionary<(Direction Entry, Direction Exit), RoadAgentPathAsset>>
{
    private const int CurveSteps = 6;

    private static readonly Dictionary<WalkerPathType, Dictionary<(Direction Entry, Direction Exit), RoadAgentPathAsset>> Assets = new()
    {
        [WalkerPathType.Straight] = CreateAll(aside: 0.1f),
        // A pavement is 0.17 tiles wide, and there are two lanes between both.
        [WalkerPathType.Rounded] = CreateAll(aside: 0.165f, isRounded: true),
        [WalkerPathType.Sidewalk] = CreateAll(aside: 0.415f, turnsLeftAtCrossings: false),
        [WalkerPathType.Centered] = CreateAll(aside: 0),
    };

    public static RoadAgentPathAsset? GetPathAsset(WalkerPathType type, Direction entry, Direction exit) =>
        GetAsset(type).GetValueOrDefault((entry, exit));

    protected override Dictionary<(Direction Entry, Direction Exit), RoadAgentPathAsset>? FindAsset(WalkerPathType key) =>
        Assets.GetValueOrDefault(key);

    /// <param name="aside">The distance from the centre line to the right, in tiles.</param>
    /// <param name="turnsLeftAtCrossings">False for pedestrians on a pavement, who would have to cross two streets.</param>
    private static Dictionary<(Direction Entry, Direction Exit), RoadAgentPathAsset> CreateAll(
        float aside, bool isRounded = false, bool turnsLeftAtCrossings = true)
    {
        var assets = new List<RoadAgentPathAsset>();
        foreach (var side in DirectionExtensions.OrdinalDirections)
        {
            var start = GetPlace(side, -aside);
            var end = GetPlace(side, aside);
            var inwards = -GetOutwards(side);
            assets.Add(new RoadAgentPathAsset(side, Direction.None, Direction.None, [start, start + (inwards / 2)]));
            assets.Add(new RoadAgentPathAsset(Direction.None, side, Direction.None, [end + (inwards / 2), end]));
            foreach (var exit in DirectionExtensions.OrdinalDirections)
            {
                var corners = GetCorners(side, exit, aside);
                var isLeftTurn = side.IsNext(exit);
                assets.Add(new RoadAgentPathAsset(
                    side,
                    exit,
                    isLeftTurn && !turnsLeftAtCrossings ? Direction.NW_SW_SE_NE & ~(side | exit) : Direction.None,
                    isRounded ? Round(corners) : corners));
            }
        }
        return assets.ToDictionary(asset => (asset.EntryDirection, asset.ExitDirection));
    }

    private static Vector2[] GetCorners(Direction entry, Direction exit, float aside)
    {
        var start = GetPlace(entry, -aside);
        var end = GetPlace(exit, aside);
        var inwards = -GetOutwards(entry);
        if (entry.IsOpposite(exit))
            return [start, end];
        if (exit != entry)
            return [start, start + (inwards * Vector2.Dot(end - start, inwards)), end];
        var aroundTheEnd = inwards * (0.5f + aside);
        return [start, start + aroundTheEnd, end + aroundTheEnd, end];
    }

    /// <summary>Returns points on the Bézier curve with these control points.</summary>
    private static Vector2[] Round(Vector2[] corners) => corners.Length == 2
        ? corners
        : [.. Enumerable.Range(0, CurveSteps + 1).Select(step => GetPointOnCurve(corners, step / (float)CurveSteps))];

    private static Vector2 GetPointOnCurve(ReadOnlySpan<Vector2> corners, float t) => corners.Length == 1
        ? corners[0]
        : Vector2.Lerp(GetPointOnCurve(corners[..^1], t), GetPointOnCurve(corners[1..], t), t);

    /// <summary>Returns a point on the edge of the tile, to the right of the centre for agents that leave the tile there.</summary>
    private static Vector2 GetPlace(Direction side, float aside)
    {
        var outwards = GetOutwards(side);
        return new Vector2(0.5f) + (outwards / 2) + (new Vector2(-outwards.Y, outwards.X) * aside);
    }

    private static Vector2 GetOutwards(Direction side) => default(GridIndex).GetNeighbour(side).ToVector2();
}
