
namespace Harborside.Game.UI;

/// <summary>Plays the particle systems of an object and its children once, and destroys the object when the last particle has disappeared.</summary>
public sealed class SpawnedParticles : Component
{
    public IReadOnlyList<ParticleSystem> ParticleSystems => [.. Object.GetInChildren<ParticleSystem>()];

    public void Play()
    {
        var systems = ParticleSystems;
        foreach (var system in systems)
            system.Play();
        this.Invoke(Object.Destroy, systems.Select(static system => system.Effect.Duration + system.Effect.Lifetime.Max).DefaultIfEmpty().Max());
    }

    /// <param name="sortingOrder">The draw order of the particles on an island. On canvases, the order of the objects decides.</param>
    public void Play(int sortingOrder)
    {
        foreach (var renderer in Object.GetInChildren<Renderer>())
            renderer.SortingOrder = sortingOrder;
        Play();
    }
}
