namespace Harborside.Game.Buildings;

/// <summary>
/// A particle effect of <see cref="BuildingParticles"/> while it plays. Then it returns to its pool, so a town only has as many as play at the
/// same time.
/// </summary>
public sealed class PlayingEffect : Component, IObjectPoolElement
{
    private readonly Sprite[] _picture = new Sprite[1];
    private readonly ParticleRenderer _renderer;

    private PlayingEffect(SceneObject place)
    {
        Particles = place.Add(new ParticleSystem(new ParticleEffect()) { Sprites = _picture, PlaysWhenEnabled = false });
        _renderer = place.Add(new ParticleRenderer(Particles));
    }

    public ParticleSystem Particles { get; }

    /// <summary>The sorting order relative to that of the building.</summary>
    public int Layer { get; private set; }

    public static PlayingEffect Create()
    {
        var place = new SceneObject("Effect");
        return place.Add(new PlayingEffect(place));
    }

    public void Play(TownEffect effect, int layer, int sortingOrder)
    {
        Particles.Effect = effect.Particles;
        _picture[0] = Resources.Pictures[effect.Picture];
        Layer = layer;
        SetSortingOrder(sortingOrder);
        Particles.Play();
    }

    /// <param name="sortingOrder">The sorting order of the building.</param>
    public void SetSortingOrder(int sortingOrder) => _renderer.SortingOrder = sortingOrder + Layer;

    public void Deinitialize() => Particles.StopAndClear();

    protected override void OnUpdate()
    {
        if (Particles is { IsPlaying: false, Count: 0 })
            GlobalObjectPools.PlayingEffectPool.Push(this);
    }

    // The pool must forget an effect that is destroyed together with its building, but may already have been destroyed itself.
    protected override void OnDestroyed()
    {
        if (GlobalObjectPools.IsAvailable)
            GlobalObjectPools.PlayingEffectPool.Push(this);
    }
}
