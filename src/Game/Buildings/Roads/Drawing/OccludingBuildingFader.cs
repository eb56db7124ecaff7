using System.Collections;
using Harborside.Game.CityLife;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>While the player draws roads, houses fade that hide the ground under the mouse, or what he has drawn.</summary>
public sealed class OccludingBuildingFader : Component
{
    private const float FadedAlpha = 0.3f;

    // From the tile under the mouse to each side.
    private const int Sight = 3;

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
        for (var seen = GridIndex.Invalid; !process.IsFinished;)
        {
            if (FindTile() is { } tile && tile != seen)
            {
                seen = tile;
                var near = new GridArea(tile + new GridIndex(Sight, Sight), new GridSize((2 * Sight) + 1, (2 * Sight) + 1)).Indices;
                Fade(process.AllRoadPreviews.Where(preview => preview.IsDirty).Select(preview => preview.Area.Index).Concat(near));
            }
            yield return null;
        }
        Fade([]);
    }

    /// <summary>Null while the mouse is over a button.</summary>
    private GridIndex? FindTile() =>
        Application.Current.Events.GetPointer(InputEvent.Mouse) is { Current: { Object: { } hit } current } && hit.GetInParents<IslandInput>() != null
            ? _grid.WorldPositionToGridIndex(current.Point)
            : null;

    private void Fade(IEnumerable<GridIndex> tiles)
    {
        var hiding = tiles.SelectMany(_grid.FindBuildingsInFront).ToHashSet();
        foreach (var house in _faded.Except(hiding))
            house.RendererGroup!.SetAlpha(1);
        foreach (var house in hiding.Except(_faded))
            house.RendererGroup!.SetAlpha(FadedAlpha);
        _faded.Clear();
        _faded.UnionWith(hiding);
    }
}
