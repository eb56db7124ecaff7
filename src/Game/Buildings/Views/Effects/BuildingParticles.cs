using System.Collections;
using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// A particle effect over the tiles of a building, and optionally one behind the building. Plays once, or repeatedly with random pauses. The
/// children of its object are the effects that are playing.
/// </summary>
public sealed class BuildingParticles : Component
{
    private readonly (TownEffect Effect, int Layer)[] _effects;

    private Routine? _playRoutine;
    private int _sortingOrder;
    private float _minWaitTime;
    private float _maxWaitTime;
    private bool _isLooping;

    /// <param name="parent">An object at the front corner of the tiles.</param>
    /// <param name="size">The size of the area that the effect covers.</param>
    /// <param name="background">The effect behind the building.</param>
    public BuildingParticles(SceneObject parent, TownEffect effect, GridSize size, TownEffect? background = null)
    {
        _effects = background == null ? [(effect, 1)] : [(background, -1), (effect, 1)];
        var place = new SceneObject("Particles", parent);
        place.Transform.Scale = new Vector2(size.U, size.V);
        place.Transform.Position = new Vector3(0, size.V * IsometricGridView.ElementSize.Y / 2, 0);
        place.Add(this);
    }

    /// <summary>Raised whenever the effect starts to play.</summary>
    public event Action? PlayedEvent;

    /// <summary>Plays an effect once where an object was removed or will be placed.</summary>
    /// <param name="grid">The object of the grid view.</param>
    public static void PlayOnce(TownEffect effect, SceneObject grid, GridArea area) =>
        PlayOnce(effect, grid, new GridPoint(area.Index), area.Size);

    /// <param name="corner">The front corner of the area that the effect covers.</param>
    public static void PlayOnce(TownEffect effect, SceneObject grid, GridPoint corner, GridSize size)
    {
        var place = new SceneObject("Effect", grid);
        place.Transform.Position = new Vector3(IsometricGridView.GridPointToLocalPosition(corner), 0);
        var particles = new BuildingParticles(place, effect, size);
        particles.SetSortingOrder(GridObjectBaseView.GetSortingOrder(corner, size));
        particles.Play();
        particles.StartRoutine(particles.EndRoutine(place));
    }

    public void Play()
    {
        foreach (var (effect, layer) in _effects)
            (FindPlaying(layer) ?? GlobalObjectPools.PlayingEffectPool.Pop(Object)).Play(effect, layer, _sortingOrder);
        PlayedEvent?.Invoke();
    }

    /// <summary>Plays repeatedly, with a random pause before each time. If it already does so, the former pauses are kept.</summary>
    public void Play(float minWaitTime, float maxWaitTime)
    {
        _isLooping = true;
        _minWaitTime = minWaitTime;
        _maxWaitTime = maxWaitTime;
        StartLoop();
    }

    public void Stop()
    {
        _isLooping = false;
        StopLoop();
        foreach (var (_, layer) in _effects)
            FindPlaying(layer)?.Particles.Stop();
    }

    public void SetSortingOrder(int sortingOrder)
    {
        _sortingOrder = sortingOrder;
        foreach (var (_, layer) in _effects)
            FindPlaying(layer)?.SetSortingOrder(sortingOrder);
    }

    protected override void OnEnabled()
    {
        if (_isLooping)
            StartLoop();
    }

    protected override void OnDisabled() => StopLoop();

    private PlayingEffect? FindPlaying(int layer)
    {
        for (var index = 0; index < Object.Children.Count; index++)
        {
            if (Object.Children[index].Get<PlayingEffect>() is { } effect && effect.Layer == layer)
                return effect;
        }
        return null;
    }

    private void StartLoop()
    {
        if (_playRoutine == null && IsLive)
            _playRoutine = StartRoutine(PlayRoutine(_minWaitTime, _maxWaitTime));
    }

    private void StopLoop()
    {
        _playRoutine?.Stop();
        _playRoutine = null;
    }

    private IEnumerator EndRoutine(SceneObject place)
    {
        while (Object.Children.Count > 0)
            yield return null;
        place.Destroy();
    }

    private IEnumerator PlayRoutine(float minWaitTime, float maxWaitTime)
    {
        while (true)
        {
            // Without a WaitSeconds, because in a large town some effect begins in nearly every frame, and that should allocate nothing.
            var start = Application.Current.Clock.Time + GameRandom.Shared.NextFloat(minWaitTime, maxWaitTime);
            while (Application.Current.Clock.Time < start)
                yield return null;
            Play();
        }
    }
}
