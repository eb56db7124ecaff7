using System.Collections;
using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A gleam that runs over a precious card now and then.</summary>
public sealed class Shine : Component
{
    private const float LeastPause = 3, MostPause = 9, Seconds = 0.7f;

    private static readonly SurfaceStyle Gleam = static (in brush, area) =>
    {
        var light = Colour.White.WithAlpha(0.45f);
        PaintBand(brush, area, 0, 0.45f, light);
        PaintBand(brush, area, 0.6f, 0.2f, light);
    };

    public required SceneObject Window { get; init; }

    public required Tweener ShineEffectTweener { get; init; }

    /// <summary>Lies over a card from the next moment on.</summary>
    public static Shine Over(Card card)
    {
        var root = new SceneObject("Shine", new UIRect(), card.Ground.Object);
        root.Rect.Fill();
        root.Add(new Placement { IgnoresLayout = true });
        var window = new SceneObject("Window", new UIRect(), root) { IsActive = false };
        window.Rect.Fill();
        window.Add(new Mask { Radius = Surfaces.CardCorner });
        var gleam = new SceneObject("Gleam", new UIRect(), window).Add(new Surface { Style = Gleam });
        gleam.Object.Rect.Fill();
        var way = new Vector2(420, 0);
        var sweep = root.Add(new Tweener(Tween.Shift(-way, way).On(gleam).Over(Seconds, Ease.InOut)));
        return root.Add(new Shine { Window = window, ShineEffectTweener = sweep });
    }

    protected override void OnEnabled() => StartRoutine(Run());

    // Each at its own time, or the whole shop would flash.
    private IEnumerator Run()
    {
        while (true)
        {
            Window.IsActive = false;
            yield return new WaitRealSeconds(LeastPause + (Random.Shared.NextSingle() * (MostPause - LeastPause)));
            Window.IsActive = true;
            ShineEffectTweener.PlayFromStart();
            while (ShineEffectTweener.IsPlaying)
                yield return null;
        }
    }

    private static void PaintBand(in ShapeBrush brush, Rect area, float start, float width, Colour colour)
    {
        const float Slant = 0.25f;
        var (left, right, lean) = (area.X + (area.Width * start), area.X + (area.Width * (start + width)), area.Width * Slant);
        brush.Polygon(
            [new(left + lean, area.Top), new(right + lean, area.Top), new(right - lean, area.Y), new(left - lean, area.Y)],
            colour,
            colour.WithAlpha(colour.A * 0.4f));
    }
}
