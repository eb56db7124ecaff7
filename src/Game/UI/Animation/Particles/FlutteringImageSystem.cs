using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Small pictures that rise behind something, all over its rectangle, as if they had always done so.</summary>
public sealed class FlutteringImageSystem : Component
{
    private const float StepSeconds = 0.1f;

    private SceneObject? _images;

    public required Sprite BoostSprite { get; init; }

    /// <summary>Units a second.</summary>
    public float Speed { get; init; } = 100;

    /// <summary>Images a second.</summary>
    public float Rate { get; init; } = 3;

    public void PlayBoost()
    {
        Stop();
        Application.Current.Canvases.UpdateNow();
        var size = BoostSprite.Size.X;
        var room = Object.Rect.Size + new Vector2(0, size);
        var effect = new ParticleEffect
        {
            IsLooping = true,
            IsLocal = true,
            UsesRealTime = true,
            Rate = Rate,
            Shape = EmissionShape.Box,
            Extent = new Vector2(room.X, 0),
            Speed = Speed,
            Lifetime = room.Y / Speed,
            Size = (0.6f * size, size),
        };

        // They begin where the lower edge hides them.
        var start = new UIRect { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 0), AnchoredPosition = new(0, -size / 2) };
        _images = new SceneObject("Images", start, Object);
        _images.Add(new LayoutElement { IgnoresLayout = true });
        var system = _images.Add(new ParticleSystem(effect) { Sprites = [BoostSprite] });
        _images.Add(new UIParticleRenderer { ParticleSystem = system });
        system.Play();
        for (var time = 0f; time < effect.Lifetime.Max; time += StepSeconds)
            system.Step(StepSeconds);
    }

    public void Stop() => _images?.Destroy();
}
