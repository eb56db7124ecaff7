using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A tilted pattern that drifts over the whole screen and never ends.</summary>
public sealed class ScrollingBackground : Component
{
    private const float Speed = 12, Tilt = -18, Gap = 56;

    // Strong above, faint below.
    private static readonly FrameGradientSettings Shades = new(Colour.White.WithAlpha(0.34f), Colour.White.WithAlpha(0.08f), 0.15f);

    private readonly TiledImage _pattern;
    private float _pitch = 1, _way;

    public ScrollingBackground()
    {
        var root = Build.New("ScrollingBackground");
        root.Rect.Fill();
        _pattern = new SceneObject("Pattern", new UIRect(), root).Add(new TiledImage { ImagePadding = Insets.All(Gap) });
        _pattern.Transform.Rotation = Tilt;
        _pattern.Object.Add(new UIGradient(GradientDirection.TopToBottom, Shades));
        root.Add(this);
    }

    public void SetPattern(Sprite sprite)
    {
        _pitch = sprite.Size.X + (2 * Gap);
        (_pattern.Sprite, _pattern.TileOffsets) = (sprite, [Vector2.Zero, new Vector2(_pitch / 2, 0)]);
        OnSizeChanged();
    }

    // So large that no corner of the screen is ever bare.
    protected override void OnSizeChanged()
    {
        var height = (_pattern.Sprite?.Size.Y ?? 0) + (2 * Gap);
        _pattern.Object.Rect.Size = new Vector2(Math.Max(_pitch * 1.5f, height) + Object.Rect.Size.Length());
    }

    // In steps that are too small to be seen.
    protected override void OnUpdate()
    {
        _way = (_way + (Speed * Application.Current.Clock.Delta)) % _pitch;
        var (sin, cos) = MathF.SinCos(Tilt * MathF.PI / 180);
        _pattern.Transform.Shift = new Vector2(cos, sin) * (MathF.Round(_way * 2) / 2 - (_pitch / 2));
    }
}
