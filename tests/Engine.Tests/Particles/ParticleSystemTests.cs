using System.Numerics;

namespace Harborside.Engine.Tests;

public sealed class ParticleSystemTests : IDisposable
{
    // A binary fraction, so that sums are exact.
    private const double Step = 0.125;

    private readonly Headless _headless = new();

    [Fact]
    public void Particles_appear_by_rate_and_in_bursts_until_the_duration_is_over()
    {
        var system = Add(new ParticleEffect { Duration = 2, Rate = 16, Bursts = [new(0, 5), new(1, 7)], Lifetime = 100 });
        Assert.Equal(5, system.Count);

        _headless.Frames(7, seconds: Step);
        Assert.Equal(5 + 14, system.Count);

        _headless.Frames(100, seconds: Step);
        Assert.Equal(5 + 7 + 32, system.Count);
        Assert.True(system.IsPlaying);

        _headless.Frames(1000, seconds: Step);
        Assert.Equal(0, system.Count);
        Assert.False(system.IsPlaying);
    }

    [Fact]
    public void Looping_effect_repeats_its_bursts_and_respects_the_maximum_count()
    {
        var system = Add(new ParticleEffect { IsLooping = true, Bursts = [new(0.5f, 3)], Lifetime = 100, MaxCount = 8 });
        _headless.Frames(15, seconds: Step);
        Assert.Equal(6, system.Count);

        _headless.Frames(50, seconds: Step);
        Assert.Equal(8, system.Count);
    }

    [Fact]
    public void Stopping_keeps_living_particles_and_clearing_removes_them()
    {
        var effect = new ParticleEffect { IsLooping = true, Rate = 80, Lifetime = 1 };
        var (ending, cleared) = (Add(effect), Add(effect));
        _headless.Frames(5, seconds: Step);

        ending.Stop();
        cleared.StopAndClear();
        Assert.Equal((50, 0), (ending.Count, cleared.Count));

        _headless.Frames(12, seconds: Step);
        Assert.Equal(0, ending.Count);
        ending.Play();
        _headless.Frames(1, seconds: Step);
        Assert.Equal(10, ending.Count);
    }

    [Theory]
    [InlineData(true, 100, 4)]
    [InlineData(false, 20, 8)]
    public void Living_particles_follow_their_object_only_if_the_effect_is_local(bool isLocal, float expected, float size)
    {
        var system = Add(new ParticleEffect { Bursts = [new(0, 1)], Lifetime = 10, IsLocal = isLocal, Size = 4 });
        system.StopAndClear();
        system.Transform.Position = new Vector3(20, 0, 0);
        system.Transform.Scale = new Vector2(2);
        system.Play();

        var other = new SceneObject("Other", _headless.Root);
        other.Transform.Position = new Vector3(100, 0, 0);
        system.Object.SetParent(other);
        system.Transform.Position = default;
        _headless.Frames(1);

        var bounds = new SceneObject("View", _headless.Root).Add(new ParticleRenderer(system)).Bounds;
        Assert.Equal(expected, bounds.Centre.X, 0.01f);
        Assert.Equal(size, system.Particles[0].Size);
    }

    [Fact]
    public void Particles_move_and_change_with_their_age()
    {
        var system = Add(new ParticleEffect
        {
            Bursts = [new(0, 1)],
            Lifetime = 2,
            Speed = 10,
            Direction = 0,
            Spin = 90,
            Size = 8,
            SizeOverLife = [1, 0],
            ColourOverLife = [Colour.White, Colour.White, Colour.Black],
        });
        system.Sprites = [new(Texture.White), new(Texture.White), new(Texture.White), new(Texture.White)];
        _headless.Frames(12, seconds: Step);

        var particle = system.Particles[0];
        Assert.Equal((15f, 135f, 2f), (particle.Position.X, particle.Rotation, particle.Size));
        Assert.Equal((3, 0xFF808080u), (particle.Frame, particle.Colour));

        system.Sprites = [new(Texture.White)];
        Assert.Same(system.Sprites[0], system.GetSprite(particle));
    }

    public void Dispose() => _headless.Dispose();

    private ParticleSystem Add(ParticleEffect effect) => new SceneObject("Effect", _headless.Root).Add(new ParticleSystem(effect));
}
