using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Boats that sail back and forth on the open sea around an island, where nothing can be built.</summary>
public sealed class SailingBoats : Component
{
    private const int Boats = 4, MinLaneLength = 12, MinLaneDistance = 6;
    private const float Speed = 0.45f;

    // In tiles: the distance that the lanes keep from land and ice.
    private const float SafeDistance = 0.7f;

    /// <summary>The keys of the boats' pictures.</summary>
    public static IReadOnlyList<string> Keys { get; } = ["coralSail", "sunSail", "littleFerry"];

    private readonly List<(Creature Boat, Lane Lane, float Start)> _boats = [];

    public void Initialize(TilesData tiles, ShoreMap shore)
    {
        List<Lane> chosen = [];
        foreach (var lane in FindLanes(tiles, shore).OrderByDescending(lane => lane.Length))
        {
            if (chosen.Count == Boats)
                break;
            if (chosen.TrueForAll(other => other.IsAlongU != lane.IsAlongU || Math.Abs(other.Across - lane.Across) > MinLaneDistance))
                chosen.Add(lane);
        }
        foreach (var (number, lane) in chosen.Index())
            _boats.Add((new Creature(Object, Keys[number % Keys.Count]) { IsHidden = false }, lane, number * 17));
    }

    protected override void OnUpdate()
    {
        var time = Application.Current.Clock.Time;
        foreach (var (boat, lane, start) in _boats)
        {
            var distance = (float)(((time * Speed) + start) % (2 * lane.Length));
            var isReturning = distance > lane.Length;
            var along = lane.From + (isReturning ? (2 * lane.Length) - distance : distance);
            var place = lane.IsAlongU ? new GridPoint(along, lane.Across + 0.5f) : new GridPoint(lane.Across + 0.5f, along);
            var heading = lane.IsAlongU ? isReturning ? "nw" : "se" : isReturning ? "ne" : "sw";
            boat.Show(heading, frame: 0, place);
        }
    }

    private static IEnumerable<Lane> FindLanes(TilesData tiles, ShoreMap shore)
    {
        foreach (var isAlongU in new[] { true, false })
        {
            var (length, width) = isAlongU ? (tiles.Size.U, tiles.Size.V) : (tiles.Size.V, tiles.Size.U);
            for (var across = 1; across < width - 1; across++)
            {
                var from = 0;
                for (var along = 0; along <= length; along++)
                {
                    if (along < length && Enumerable.Range(-1, 3).All(offset => IsOpenSea(isAlongU, along, across + offset)))
                        continue;
                    if (along - from >= MinLaneLength)
                        yield return new Lane(isAlongU, across, from + 1, along - from - 2);
                    from = along + 1;
                }
            }
        }

        bool IsOpenSea(bool isAlongU, int along, int across)
        {
            var index = isAlongU ? new GridIndex(along, across) : new GridIndex(across, along);
            return tiles.GetSurfaceType(index) is SurfaceType.None or SurfaceType.Water && !tiles.IsBuildable(index)
                && shore.GetOffshore(index) > SafeDistance;
        }
    }

    private sealed record Lane(bool IsAlongU, int Across, int From, int Length);
}
