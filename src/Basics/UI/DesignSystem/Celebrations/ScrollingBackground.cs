using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A tilted pattern that moves endlessly over the whole screen.</summary>
public sealed class ScrollingBackground : Component
{
    private const float Speed = 12, Tilt = -18, Gap = 56;

    // The opacity decreases from top to bottom.
    private static readonly FrameGradientSettings Opacity = new(Colour.White.WithAlpha(0.34f), Colour.White.WithAlpha(0.08f), 0.15f);

    private readonly TiledImage _pattern;
    private float _tileWidth = 1, _distance;

    public ScrollingBackground()
    {
        var root = Build.New("ScrollingBackground");
        root.Rect.Fill();
        _pattern = new SceneObject("Pattern", new UIRect(), root).Add(new TiledImage { ImagePadding = Insets.All(Gap) });
        _pattern.Transform.Rotation = Tilt;
        _pattern.Object.Add(new UIGradient(GradientDirection.TopToBottom, Opacity));
        root.Add(this);
    }

    public void SetPattern(Sprite sprite)
    {
        _tileWidth = sprite.Size.X + (2 * Gap);
        (_pattern.Sprite, _pattern.TileOffsets) = (sprite, [Vector2.Zero, new Vector2(_tileWidth / 2, 0)]);
        OnSizeChanged();
    }

    // Large enough to cover the corners of the screen, although it is tilted and moves.
    protected override void OnSizeChanged()
    {
        var height = (_pattern.Sprite?.Size.Y ?? 0) + (2 * Gap);
        _pattern.Object.Rect.Size = new Vector2(Math.Max(_tileWidth * 1.5f, height) + Object.Rect.Size.Length());
    }

    // Rounded to half units, so that the canvas isn't redrawn for invisible movements.
    protected override void OnUpdate()
    {
        _distance = (_distance + (Speed * Application.Current.Clock.Delta)) % _tileWidth;
        var (sin, cos) = MathF.SinCos(Tilt * MathF.PI / 180);
        _pattern.Transform.Shift = new Vector2(cos, sin) * (MathF.Round(_distance * 2) / 2 - (_tileWidth / 2));
    }
}
