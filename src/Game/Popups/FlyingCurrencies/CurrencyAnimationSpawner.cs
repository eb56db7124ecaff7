using System.Collections;
using System.Numerics;
using System.Runtime.InteropServices;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>
/// Shows gains as pictures that fly to where the amount is displayed. The balance has already changed by then; the displayed amounts follow
/// when the pictures arrive.
/// </summary>
public sealed class CurrencyAnimationSpawner : SingletonComponent<CurrencyAnimationSpawner>
{
    private readonly List<CurrencyAnimationSource> _sources = [];
    private readonly List<CurrencyAnimatorTargetFinder> _targetFinders = [];
    private readonly Dictionary<CurrencyType, long> _flyingAmounts = [];
    private readonly Camera _camera;
    private readonly IslandsManagerView _islandsManagerView;
    private readonly CurrencyAnimatorTrigger[] _triggers;

    /// <summary>Adds the flying pictures in front of everything that the screen already contains.</summary>
    public CurrencyAnimationSpawner(SceneObject screen, Game game, IslandsManagerView islandsManagerView)
    {
        (_camera, _islandsManagerView) = (screen.Get<Canvas>()!.Camera!, islandsManagerView);
        _triggers =
        [
            new BalanceCurrencyAnimatorTrigger(game.Balance),
            new CraneCurrencyAnimatorTrigger(game.CraneManager),
            new WarehouseCurrencyAnimatorTrigger(game.BuildingWarehouseManager),
            new RoadsCurrencyAnimationTrigger(game.RoadsManager),
            new IslandCurrencyAnimationTrigger(islandsManagerView),
        ];
        foreach (var trigger in _triggers)
            trigger.TriggeredEvent += Spawn;
        var root = new SceneObject("Gains", new UIRect(), screen);
        root.Rect.Fill();
        root.Add(this);
    }

    /// <summary>How much of a currency is still flying, so that its counters don't show it yet. Includes pictures that start later.</summary>
    public static long GetFlyingAmount(CurrencyType counter) => IsAvailable ? Instance!._flyingAmounts.GetValueOrDefault(counter) : 0;

    public void RegisterCurrencySource(CurrencyAnimationSource source)
    {
        if (!_sources.Contains(source))
            _sources.Add(source);
    }

    public void UnregisterCurrencySource(CurrencyAnimationSource source) => _sources.Remove(source);

    public void RegisterCurrencyAnimationTargetFinder(CurrencyAnimatorTargetFinder finder)
    {
        if (_targetFinders.Contains(finder))
            return;
        _targetFinders.Add(finder);
        _targetFinders.OrderByDescendingNonAlloc(static finder => finder.Priority);
    }

    public void UnregisterCurrencyAnimationTargetFinder(CurrencyAnimatorTargetFinder finder) => _targetFinders.Remove(finder);

    /// <summary>
    /// Shows a flying picture. Determines its start at once, because the source may have changed when a delayed picture starts.
    /// </summary>
    public void Spawn(FlyingObjectData data)
    {
        var start = FindStart(data.EarnSource);
        ChangeFlyingAmount(data, data.Value);
        if (data.Delay > 0)
            StartRoutine(SpawnLater(data, start));
        else
            Spawn(data, start);
    }

    protected override void OnDestroyed()
    {
        foreach (var trigger in _triggers)
            trigger.Release();
        base.OnDestroyed();
    }

    private IEnumerator SpawnLater(FlyingObjectData data, Vector2 start)
    {
        yield return new WaitSeconds(data.Delay);
        Spawn(data, start);
    }

    private void Spawn(FlyingObjectData data, Vector2 start)
    {
        CurrencyAnimationTarget[] targets =
            [.. _targetFinders.Select(finder => finder.FindCurrencyAnimationTarget(data)).OfType<CurrencyAnimationTarget>().Distinct()];
        if (targets.Length > 0)
        {
            _ = new FlyingCurrency(data, Object, start, targets, onArrived: () => ChangeFlyingAmount(data, -data.Value));
            return;
        }
        ChangeFlyingAmount(data, -data.Value);
        Log.Warning($"No {nameof(CurrencyAnimationTarget)} found for {nameof(FlyingObjectData)}: {data}");
    }

    private void ChangeFlyingAmount(FlyingObjectData data, long change)
    {
        if (data is FlyingCurrencyData { Currency: var currency })
            CollectionsMarshal.GetValueRefOrAddDefault(_flyingAmounts, currency.ToCurrencyType().ToCounterType(), out _) += change;
    }

    private Vector2 FindStart(object? earnSource)
    {
        var island = _islandsManagerView.CurrentIslandView;
        if (island != null && earnSource is IGridObject gridObject)
        {
            var (grid, middle) = (island.IsometricGridView, gridObject.Area.Center);
            var picture = grid.GetGridObjectView(gridObject)?.RendererGroup?.MainRenderer;
            return island.ToInterface(picture?.Bounds.Centre ?? grid.GridPointToWorldPosition(middle), _camera);
        }
        var source = earnSource == null ? null : _sources.Find(source => source.AnimationSource == earnSource);
        var place = (source?.Object ?? Object).Rect.GetWorldRect().Centre;
        return island != null && source?.Object.GetInParents<BaseIslandView>() == island ? island.ToInterface(place, _camera) : place;
    }
}
