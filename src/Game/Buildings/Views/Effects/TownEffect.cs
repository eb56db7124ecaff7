namespace Harborside.Game.Buildings;

/// <summary>A particle effect, and the picture of its particles.</summary>
public sealed record TownEffect(string Picture, ParticleEffect Particles)
{
    /// <summary>Adds the effect to an object. It plays until the object is destroyed.</summary>
    public ParticleRenderer AddTo(SceneObject place, Colour colour)
    {
        var particles = place.Add(new ParticleSystem(Particles with { Colours = [colour] }) { Sprites = [Resources.Pictures[Picture]] });
        return place.Add(new ParticleRenderer(particles));
    }
}
