using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.Tests.UI;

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

    private readonly UITestWindow _stage = new(1280, 720);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Particles_fly_over_the_views_and_disappear()
    {
        var sheet = Framed(Surfaces.Window, null, default);
        _stage.Put(sheet, 100, 100, 800, 800);
        _stage.Frames(2);
        var node = new SceneObject("Burst", new UIRect(), sheet.Object);
        var system = node.Add(new ParticleSystem(Burst));
        node.Add(new UIParticleRenderer(system));
        _stage.Frames(20);
        Assert.Equal(40, system.Count);
        _stage.Picture("burst");
        _stage.Frames(1, seconds: 1.3);
        Assert.Equal(0, system.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Particles_shrink_as_much_as_the_view_around_them(bool isLocal)
    {
        var node = new SceneObject("Burst", new UIRect(), _stage.Root);
        node.Transform.Scale = new Vector2(0.5f);
        var effect = new ParticleEffect { Bursts = [new ParticleBurst(0, 1)], Lifetime = 5, Size = 40, IsLocal = isLocal };
        node.Add(new UIParticleRenderer(node.Add(new ParticleSystem(effect))));
        var ruler = node.Add(new Ruler());
        _stage.Frames(2);

        // In the coordinates of the view.
        Assert.Equal(40, ruler.Width);
    }

    [Theory]
    [InlineData(CurrencyType.Gold, true)]
    [InlineData(CurrencyType.Crane, false)]
    public void Some_currencies_burst_into_particles(CurrencyType type, bool bursts)
    {
        var icon = Icon("gold");
        var burst = new SpawnedCurrencyParticles(icon);
        _stage.Put(icon, 500, 300, 100, 100);
        _stage.Frames(2);
        var system = _stage.Root.GetInChildren<ParticleSystem>().Single();
        Assert.Equal(0, system.Count);
        burst.Play(new Currency(type, 5));
        _stage.Frames(10);
        _stage.Picture($"burst-{type}");
        Assert.Equal(bursts, system.Count > 0);
    }

    /// <summary>Measures the first quad of a mesh.</summary>
    private sealed class Ruler : Component, IMeshModifier
    {
        public float Width { get; private set; }

        void IMeshModifier.Modify(UIMesh mesh) => Width = mesh.Vertices[1].Position.X - mesh.Vertices[0].Position.X;
    }
}
