using System.Numerics;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Tests;

[Collection("Window")]
public sealed class ParticleTests : IDisposable
{
    private static readonly ParticleEffect Burst = new()
    {
        Duration = 0.5f,
        Bursts = [new ParticleBurst(0, 40)],
        Lifetime = (0.5f, 1),
        Speed = (100, 500),
        Scatter = 360,
        Size = (10, 30),
        Spin = 180,
        Colours = [Colour.Hex(0xFFC62E), Colour.Hex(0x62C52E), Colour.Hex(0x2FA0EE)],
    };

    private readonly LookStage _stage = new(1280, 720);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_burst_flies_among_the_views_and_is_gone()
    {
        var sheet = Framed(Surfaces.Window, null, default);
        _stage.Put(sheet, 100, 100, 800, 800);
        _stage.Frames(2);
        var node = new SceneObject("Burst", new UIRect(), sheet.Object);
        var system = node.Add(new ParticleSystem(Burst) { PlaysWhenEnabled = false });
        node.Add(new UIParticleRenderer { ParticleSystem = system });
        node.Add(new SpawnedParticles { ParticleSystems = [system] }).Play();
        _stage.Frames(20);
        Assert.Equal(40, system.Count);
        _stage.Picture("burst");
        _stage.Frames(1, seconds: 1.3);
        Assert.False(node.Exists());
    }

    [Fact]
    public void Fluttering_pictures_are_everywhere_from_the_first_moment_on()
    {
        var star = Resources.Pictures["icon-experience"];
        for (var pictures = new WaitForPictures([star]); pictures.KeepWaiting;)
            _stage.Frames(1, seconds: 0);
        var field = Well(Icon("experience", 150));
        _stage.Put(field, 100, 100, 500, 600);
        field.Object.Add(new Mask());
        var flutter = field.Object.Add(new FlutteringImageSystem { BoostSprite = star });
        flutter.PlayBoost();
        var system = field.Object.GetInChildren<ParticleSystem>().Single();
        var heights = system.Particles.ToArray().Select(particle => particle.Position.Y).ToList();
        Assert.InRange(heights.Count, 15, 25);
        Assert.True(heights.Max() > 500 && heights.Min() < 100);
        _stage.Show("flutter");
        flutter.Stop();
        Assert.False(system.Exists());
    }
}
