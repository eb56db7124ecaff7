using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Small pictures that rise behind something, one after another, as if they had always done so.</summary>
public sealed class FlutteringImageSystem(Sprite picture) : Component
{
    private const float Speed = 50, PicturesPerSecond = 2.2f, SmallestSize = 26, LargestSize = 44, Step = 0.1f;

    private SceneObject? _flight;
    private Vector2 _room;

    protected override void OnUpdate()
    {
        if (_room != Object.Rect.Size)
            Begin(_room = Object.Rect.Size);
    }

    protected override void OnDisabled() => _room = default;

    // How long the way is depends on the room.
    private void Begin(Vector2 size)
    {
        _flight?.Destroy();
        var seconds = size.Y / Speed;
        var system = new ParticleSystem(new ParticleEffect
        {
            IsLooping = true,
            IsLocal = true,
            UsesRealTime = true,
            Rate = PicturesPerSecond,
            Shape = EmissionShape.Box,
            Extent = new Vector2(size.X, 0),
            Speed = Speed,
            Lifetime = seconds,
            Size = (SmallestSize, LargestSize),
            ColourOverLife = [Colour.White.WithAlpha(0), Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        })
        {
            Sprites = [picture],
        };
        _flight = new SceneObject("Flight", new UIRect { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 0) });
        _flight.Add(system);
        _flight.Add(new UIParticleRenderer(system));
        _flight.SetParent(Object);
        for (var time = 0f; time < seconds; time += Step)
            system.Step(Step);
    }
}
