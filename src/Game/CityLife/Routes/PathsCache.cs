using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The paths of one type of walker across one tile, also grouped by the side on which they begin.</summary>
internal sealed class PathsCache
{
    private readonly List<RoadAgentPath> _allPaths = [];
    private readonly List<RoadAgentPath>?[] _pathsByEntry = new List<RoadAgentPath>?[(int)Direction.NW + 1];

    public IReadOnlyList<RoadAgentPath> AllPaths => _allPaths;

    public IReadOnlyList<RoadAgentPath> GetPathsFrom(Direction entry) => _pathsByEntry[(int)entry] ?? (IReadOnlyList<RoadAgentPath>)[];

    public void Add(RoadAgentPath path)
    {
        _allPaths.Add(path);
        (_pathsByEntry[(int)path.EntryDirection] ??= []).Add(path);
    }
}
