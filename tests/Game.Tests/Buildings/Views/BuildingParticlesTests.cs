using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Buildings;

public sealed class BuildingParticlesTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Buildings_take_turns_with_the_same_particle_systems()
    {
        var (house, shop) = (Add(), Add());
        house.Play();
        var systems = FindSystems(house);
        house.Play();
        Assert.Equal(2, systems.Count);
        Assert.Equal(systems, FindSystems(house));

        _time.Frames(180);
        Assert.Empty(house.Object.Children);
        shop.Play();
        shop.SetSortingOrder(50);
        Assert.Equal(systems, FindSystems(shop));
        Assert.Equal([49, 51], shop.Object.GetInChildren<ParticleRenderer>().Select(renderer => renderer.SortingOrder));

        // The shop is demolished while its effect plays.
        shop.Object.Destroy();
        house.Play();
        Assert.All(FindSystems(house), system => Assert.True(system.Exists() && system.Count > 0));
    }

    private static HashSet<ParticleSystem> FindSystems(BuildingParticles particles) => [.. particles.Object.GetInChildren<ParticleSystem>()];

    private BuildingParticles Add() => new(_time.Root, TownEffects.Sparkle, GridSize.One, background: TownEffects.SparkleBehind);
}
