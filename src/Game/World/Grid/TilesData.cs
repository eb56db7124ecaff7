namespace Harborside.Game.World;

/// <summary>The ground of an island: the surface of each tile, and whether the player can build there.</summary>
public sealed class TilesData
{
    private const float ShareStep = 0.05f;

    private readonly SurfaceType[] _surfaces;
    private readonly bool[] _buildable;

    /// <param name="surfaces">Row by row: tile (u,v) has the index u + v * size.U. The same applies to the flags.</param>
    public TilesData(GridSize size, SurfaceType[] surfaces, bool[] buildable)
    {
        Size = size;
        _surfaces = surfaces;
        _buildable = buildable;
        var counts = surfaces.Zip(buildable).Where(tile => tile.Second && tile.First != SurfaceType.None)
            .CountBy(tile => tile.First).ToList();
        var total = counts.Sum(surface => surface.Value);
        SurfaceTypePercentages = counts.ToDictionary(
            surface => surface.Key, surface => MathF.Round(surface.Value / (float)total / ShareStep) * ShareStep);
    }

    public GridSize Size { get; }

    /// <summary>
    /// The proportion of each surface among the buildable tiles, from 0 to 1 in steps of 0.05. Each is rounded by itself, so they needn't add up.
    /// </summary>
    public IReadOnlyDictionary<SurfaceType, float> SurfaceTypePercentages { get; }

    public bool IsWithinBounds(GridIndex index) => (uint)index.U < (uint)Size.U && (uint)index.V < (uint)Size.V;

    /// <summary>Tiles with hot springs, where nothing grows.</summary>
    public IReadOnlySet<GridIndex> Springs { get; init; } = new HashSet<GridIndex>();

    /// <summary>The surface of a tile; None outside the island.</summary>
    public SurfaceType GetSurfaceType(GridIndex index) =>
        IsWithinBounds(index) ? _surfaces[index.U + (index.V * Size.U)] : SurfaceType.None;

    /// <summary>All surfaces of the island, also those on which nobody can build.</summary>
    public SurfaceType GetSurfaceTypes() => _surfaces.Aggregate(SurfaceType.None, static (all, surface) => all | surface);

    public bool IsBuildable(GridIndex index) => IsWithinBounds(index) && _buildable[index.U + (index.V * Size.U)];
}
