using System.Collections;
using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>An effect over the tiles of a building: once, or again and again after waits of random length.</summary>
public sealed class BuildingParticles(TownEffect effect) : Component
{
    private ParticleSystem? _particles;
    private ParticleRenderer? _renderer;
    private Routine? _playRoutine;
    private int _sortingOrder;
    private float _minWaitTime;
    private float _maxWaitTime;
    private bool _isLooping;

    /// <summary>Raised after each play.</summary>
    public event Action? PlayedEvent;

    public static BuildingParticles Create(SceneObject parent, TownEffect effect) =>
        new SceneObject("Particles", parent).Add(new BuildingParticles(effect));

    /// <summary>Plays an effect once where something stood, or will stand.</summary>
    /// <param name="grid">The object of the grid view.</param>
    public static void PlayOnce(TownEffect effect, SceneObject grid, GridArea area) =>
        PlayOnce(effect, grid, new GridPoint(area.Index), area.Size);

    /// <param name="corner">The front corner of the area over which it spreads.</param>
    public static void PlayOnce(TownEffect effect, SceneObject grid, GridPoint corner, GridSize size)
    {
        var place = new SceneObject("Effect", grid);
        place.Transform.Position = new Vector3(IsometricProjection.GridPointToLocalPosition(corner), 0);
        var particles = Create(place, effect);
        particles.Initialize(size);
        particles.SetSortingOrder(IsometricProjection.GetSortingOrder(corner, size));
        particles.Play();
        particles.StartRoutine(particles.EndRoutine(place));
    }

    public void Initialize(GridSize size)
    {
        Transform.Scale = new Vector2(size.U, size.V);
        Transform.Position = new Vector3(0, size.V * IsometricProjection.ElementSize.Y / 2, 0);
    }

    public void Play()
    {
        // Most of them never play while anybody looks.
        if (_particles == null)
        {
            var sprites = new[] { Resources.Pictures[effect.Picture] };
            _particles = Object.Add(new ParticleSystem(effect.Particles) { Sprites = sprites, PlaysWhenEnabled = false });
            _renderer = Object.Add(new ParticleRenderer(_particles) { SortingOrder = _sortingOrder });
        }
        _particles.Play();
        PlayedEvent?.Invoke();
    }

    /// <summary>Plays after each wait, for the first time after the first. If it does so already, the waits stay as they are.</summary>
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
