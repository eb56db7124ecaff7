using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// While the player builds, fades buildings that hide the ground around the building in the preview, or near the mouse and the changed roads.
/// </summary>
public sealed class OccludingBuildingFader(TownIsland island, IsometricGridView grid) : Component
{
    private const float FadedAlpha = 0.3f, FadeSeconds = 0.2f;

    // In tiles.
    private const int AroundBuilding = 2, AroundMouse = 3;

    // The opacity of each building that isn't completely visible.
    private readonly Dictionary<BuildingView, float> _alphas = [];
    private readonly HashSet<BuildingView> _hiding = [];
    private GridArea? _place;

    protected override void OnUpdate()
    {
        var place = FindPlace();
        if (place != _place)
        {
            _place = place;
            _hiding.Clear();
            _hiding.UnionWith(grid.FindBuildingsInFront(FindTiles()));
            foreach (var building in _hiding)
                _alphas.TryAdd(building, 1);
        }
        if (_alphas.Count > 0)
            Fade(Application.Current.Clock.Delta / FadeSeconds);
    }

    private GridArea? FindPlace() => island switch
    {
        { BuildingBuilder.CurrentPreview.Area: var area } => Grow(area, AroundBuilding),
        { RoadBuilder.CurrentProcess: not null } => FindTile() is { } tile ? Grow(new GridArea(tile, GridSize.One), AroundMouse) : _place,
        _ => null,
    };

    private static GridArea Grow(GridArea area, int by) =>
        new(area.Index + new GridIndex(by, by), new GridSize(area.Size.U + (2 * by), area.Size.V + (2 * by)));

    /// <summary>Returns the tile under the mouse, or null while the mouse is over a button.</summary>
    private GridIndex? FindTile() =>
        Application.Current.Events.GetPointer(InputEvent.Mouse) is { Current: { Object: { } hit } current } && hit.GetInParents<IslandInput>() != null
            ? grid.WorldPositionToGridIndex(current.Point)
            : null;

    private IEnumerable<GridIndex> FindTiles()
    {
        var roads = island.RoadBuilder.CurrentProcess?.AllRoadPreviews.Where(static preview => preview.IsDirty).Select(static preview => preview.Area.Index);
        return (_place?.Indices ?? Enumerable.Empty<GridIndex>()).Concat(roads ?? []);
    }

    private void Fade(float step)
    {
        foreach (var (building, alpha) in _alphas)
        {
            var wanted = _hiding.Contains(building) ? FadedAlpha : 1;
            if (alpha == wanted)
                continue;
            var next = Math.Clamp(wanted, alpha - step, alpha + step);
            building.SetAlpha(next);
            if (next == 1)
                _alphas.Remove(building);
            else
                _alphas[building] = next;
        }
    }
}
