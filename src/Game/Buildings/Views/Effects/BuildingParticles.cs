using System.Collections;
using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>A particle effect over the tiles of a building. Plays once, or repeatedly with random pauses.</summary>
public sealed class BuildingParticles : Component
{
    private readonly TownEffect _effect;
    private ParticleSystem? _particles;
    private ParticleRenderer? _renderer;
    private Routine? _playRoutine;
    private int _sortingOrder;
    private float _minWaitTime;
    private float _maxWaitTime;
    private bool _isLooping;

    /// <param name="parent">An object at the front corner of the tiles.</param>
    /// <param name="size">The size of the area that the effect covers.</param>
    public BuildingParticles(SceneObject parent, TownEffect effect, GridSize size)
    {
        _effect = effect;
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
        // Created on first use, because most effects never play.
        if (_particles == null)
        {
            var sprites = new[] { Resources.Pictures[_effect.Picture] };
            _particles = Object.Add(new ParticleSystem(_effect.Particles) { Sprites = sprites, PlaysWhenEnabled = false });
            _renderer = Object.Add(new ParticleRenderer(_particles) { SortingOrder = _sortingOrder });
        }
        _particles.Play();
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
        _particles?.Stop();
    }

    public void SetSortingOrder(int sortingOrder)
    {
        _sortingOrder = sortingOrder + 1;
        if (_renderer != null)
            _renderer.SortingOrder = _sortingOrder;
    }

    protected override void OnEnabled()
    {
        if (_isLooping)
            StartLoop();
    }

    protected override void OnDisabled() => StopLoop();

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
        while (_particles!.IsPlaying)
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
