namespace Harborside.Game.UI;

/// <summary>The root of an effect that plays once and is gone.</summary>
public class SpawnedParticles : Component
{
    public required IReadOnlyList<ParticleSystem> ParticleSystems { get; init; }

    /// <param name="sortingOrder">Where it lies among the things of the world, when that matters.</param>
    public virtual void Play(int? sortingOrder = null)
    {
        foreach (var system in ParticleSystems)
        {
            system.Play();
            if (sortingOrder is { } order && system.Object.Get<Renderer>() is { } renderer)
                renderer.SortingOrder = order;
        }
        var longest = ParticleSystems.Select(system => system.Effect.Duration + system.Effect.Lifetime.Max).DefaultIfEmpty().Max();
        this.Invoke(Object.Destroy, longest);
    }
}
