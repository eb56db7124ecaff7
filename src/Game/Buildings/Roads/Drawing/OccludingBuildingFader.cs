using System.Collections;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>While the player draws roads, fades buildings that hide the ground near the mouse or the changed roads.</summary>
public sealed class OccludingBuildingFader : Component
{
    private const float FadedAlpha = 0.3f;

    // In tiles around the one under the mouse.
    private const int Radius = 3;

    private readonly IsometricGridView _grid;
    private readonly HashSet<BuildingView> _faded = [];

    public OccludingBuildingFader(RoadBuilder roadBuilder, IsometricGridView grid)
    {
        _grid = grid;
        Listen<Action<RoadBuilderProcess>>(
            process => StartRoutine(Watch(process)), on => roadBuilder.ProcessStartedEvent += on, on => roadBuilder.ProcessStartedEvent -= on);
    }

    private IEnumerator Watch(RoadBuilderProcess process)
    {
        for (var lastTile = GridIndex.Invalid; !process.IsFinished;)
        {
            if (FindTile() is { } tile && tile != lastTile)
            {
                lastTile = tile;
                var near = new GridArea(tile + new GridIndex(Radius, Radius), new GridSize((2 * Radius) + 1, (2 * Radius) + 1)).Indices;
                Fade(process.AllRoadPreviews.Where(preview => preview.IsDirty).Select(preview => preview.Area.Index).Concat(near));
            }
            yield return null;
        }
        Fade([]);
    }

    /// <summary>Returns the tile under the mouse, or null while the mouse is over a button.</summary>
    private GridIndex? FindTile() =>
        Application.Current.Events.GetPointer(InputEvent.Mouse) is { Current: { Object: { } hit } current } && hit.GetInParents<IslandInput>() != null
            ? _grid.WorldPositionToGridIndex(current.Point)
            : null;

    private void Fade(IEnumerable<GridIndex> tiles)
    {
        var hiding = tiles.SelectMany(_grid.FindBuildingsInFront).ToHashSet();
        foreach (var building in _faded.Except(hiding))
            building.RendererGroup!.SetAlpha(1);
        foreach (var building in hiding.Except(_faded))
            building.RendererGroup!.SetAlpha(FadedAlpha);
        _faded.Clear();
        _faded.UnionWith(hiding);
    }
}
