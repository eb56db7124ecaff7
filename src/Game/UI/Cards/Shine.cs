using System.Collections;
using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A light reflection that moves over a valuable card or another object at random intervals.</summary>
public sealed class Shine : Component
{
    private const float MinPause = 3, MaxPause = 9, Seconds = 0.7f;

    private static readonly SurfaceStyle Gleam = static (in brush, area) =>
    {
        var light = Colour.White.WithAlpha(0.45f);
        PaintBand(brush, area, 0, 0.45f, light);
        PaintBand(brush, area, 0.6f, 0.2f, light);
    };

    private readonly Tweener _sweep;

    /// <param name="surface">The object over which the reflection moves.</param>
    /// <param name="radius">The radius of its corners.</param>
    public Shine(Component surface, float radius = Surfaces.CardCorner)
    {
        var root = new SceneObject("Shine", new UIRect(), surface.Object);
        root.Rect.Fill();
        root.Add(new Placement { IgnoresLayout = true });
        Window = new SceneObject("Window", new UIRect(), root) { IsActive = false };
        Window.Rect.Fill();
        Window.Add(new Mask { Radius = radius });
        var gleam = new SceneObject("Gleam", new UIRect(), Window).Add(new Surface(Gleam));
        gleam.Object.Rect.Fill();
        var way = new Vector2(420, 0);
        _sweep = root.Add(new Tweener(Tween.Shift(-way, way).On(gleam).Over(Seconds, Ease.InOut)));
        root.Add(this);
    }

    public SceneObject Window { get; }

    protected override void OnEnabled() => StartRoutine(Run());

    // The pauses are random, so that not all cards shine at the same time.
    private IEnumerator Run()
    {
        while (true)
        {
            Window.IsActive = false;
            yield return new WaitRealSeconds(MinPause + (Random.Shared.NextSingle() * (MaxPause - MinPause)));
            Window.IsActive = true;
            _sweep.PlayFromStart();
            while (_sweep.IsPlaying)
                yield return null;
        }
    }

    private static void PaintBand(in ShapeBrush brush, Rect area, float start, float width, Colour colour)
    {
        const float Slant = 0.25f;
        var left = area.X + (area.Width * start);
        var right = area.X + (area.Width * (start + width));
        var lean = area.Width * Slant;
        brush.Polygon(
            [new(left + lean, area.Top), new(right + lean, area.Top), new(right - lean, area.Y), new(left - lean, area.Y)],
            colour,
            colour.WithAlpha(colour.A * 0.4f));
    }
}
