using System.Collections;
using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// A particle effect over the tiles of a building, and optionally one behind the building. Plays once, or repeatedly with random pauses.
/// </summary>
public sealed class BuildingParticles : Component
{
    private readonly (TownEffect Effect, int Layer)[] _effects;

    // Created on first use, because most effects never play.
    private (ParticleSystem System, ParticleRenderer Renderer)[]? _particles;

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
        _particles ??= [.. _effects.Select(Create)];
        foreach (var (system, _) in _particles)
            system.Play();
        PlayedEvent?.Invoke();
    }

    /// <summary>Plays repeatedly, with a random pause before each time. If it already does so, the former pauses are kept.</summary>
    public void Play(float minWaitTime, float maxWaitTime)
    {
        (_isLooping, _minWaitTime, _maxWaitTime) = (true, minWaitTime, maxWaitTime);
        StartLoop();
    }

    public void Stop()
    {
        _isLooping = false;
        StopLoop();
        foreach (var (system, _) in _particles ?? [])
            system.Stop();
    }

    public void SetSortingOrder(int sortingOrder)
    {
        _sortingOrder = sortingOrder;
        foreach (var ((_, renderer), (_, layer)) in (_particles ?? []).Zip(_effects))
            renderer.SortingOrder = sortingOrder + layer;
    }

    protected override void OnEnabled()
    {
        if (_isLooping)
            StartLoop();
    }

    protected override void OnDisabled() => StopLoop();

    private (ParticleSystem System, ParticleRenderer Renderer) Create((TownEffect Effect, int Layer) effect)
    {
        var sprites = new[] { Resources.Pictures[effect.Effect.Picture] };
        var system = Object.Add(new ParticleSystem(effect.Effect.Particles) { Sprites = sprites, PlaysWhenEnabled = false });
        return (system, Object.Add(new ParticleRenderer(system) { SortingOrder = _sortingOrder + effect.Layer }));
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
        while (_particles!.Any(particles => particles.System.IsPlaying))
            yield return null;
        place.Destroy();
    }

    private IEnumerator PlayRoutine(float minWaitTime, float maxWaitTime)
    {
        while (true)
        {
            yield return new WaitSeconds(GameRandom.Shared.NextFloat(minWaitTime, maxWaitTime));
            Play();
        }
    }
}
