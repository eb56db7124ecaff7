namespace Harborside.Game.Buildings;

/// <summary>Particles, and the picture that each of them shows.</summary>
public sealed record TownEffect(string Picture, ParticleEffect Particles)
{
    /// <summary>Lets it go on at a place for as long as that is there.</summary>
    public ParticleRenderer AddTo(SceneObject place, Colour colour)
    {
        var particles = place.Add(new ParticleSystem(Particles with { Colours = [colour] }) { Sprites = [Resources.Pictures[Picture]] });
        return place.Add(new ParticleRenderer(particles));
    }
}
