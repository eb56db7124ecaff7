using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Full-screen celebrations, banners, and the frame with which tutorials highlight something.</summary>
public static partial class Build
{
    private static readonly string[] Papers = ["ui-paper", "ui-paper-tilted", "ui-paper-edge", "ui-paper-tilted"];

    private static readonly ParticleEffect Confetti = new()
    {
        IsLooping = true,
        IsLocal = true,
        Rate = 24,
        MaxCount = 150,
        Shape = EmissionShape.Box,
        Extent = new Vector2(2400, 0),
        Direction = -90,
        Scatter = 40,
        Speed = (110, 230),
        Gravity = new Vector2(0, -12),
        Lifetime = (5, 8),
        Size = (16, 40),
        Rotation = (0, 360),
        Spin = (-90, 90),
        FrameRate = 5,
        Colours =
        [
            Colour.Hex(0xFF5A4A), Colour.Hex(0xFFC62E), Colour.Hex(0x38B0F2),
            Colour.Hex(0x62CC3A), Colour.Hex(0xA56CF0), Colour.Hex(0xFF7AB4),
        ],
        ColourOverLife = [Colour.White, Colour.White, Colour.White, Colour.White.WithAlpha(0)],
    };

    /// <summary>The background of a full-screen celebration, with rotating light rays and confetti.</summary>
    /// <param name="tone">The colour. It should differ from that of the celebrated object.</param>
    /// <param name="x">The horizontal centre of the light rays, from 0 (left) to 1.</param>
    /// <param name="y">The vertical centre of the light rays, from 0 (top) to 1.</param>
    /// <param name="hasConfetti">Whether confetti falls.</param>
    public static CelebrationBackground Celebration(Tone tone = Tone.Blue, float x = 0.5f, float y = 0.5f, bool hasConfetti = true)
    {
        var (bright, deep) = Palette.OfCelebration(tone);
        var sky = New("Feast").Add(new CelebrationBackground(bright, deep, new Vector2(x, y)));
        sky.Object.Rect.Fill();
        var rays = New("Rays").Add(new Rays());
        rays.StartAnimation();
        sky.With(rays, x, y);
        return hasConfetti ? sky.With(FallingConfetti(), 0.5f, 0, 0, -40) : sky;
    }

    /// <summary>Confetti that falls from here as long as the object is active.</summary>
    public static UIParticleRenderer FallingConfetti()
    {
        var paper = New("Confetti");
        return paper.Add(new UIParticleRenderer(
            paper.Add(new ParticleSystem(Confetti) { Sprites = [.. Papers.Select(name => Resources.Pictures[name])] })));
    }

    /// <summary>Scales a view down if it doesn't fit on the screen. For views that can't scroll.</summary>
    public static ScaleToFit ScaleToFit(Component view) => Fill(New("Fitted").Add(new ScaleToFit()), InWrapper(view));

    /// <summary>A ribbon with the title of a celebration.</summary>
    public static PaddingBox Banner(UIText text, Tone tone = Tone.Red) => Banner(Text(text, new TextSize(60, true)), tone);

    /// <summary>A ribbon with a title that the view sets later.</summary>
    public static PaddingBox Banner(QVBText words, Tone tone = Tone.Red)
    {
        var ribbon = New("Banner").Add(new Ribbon { Tone = Palette.Of(tone) });
        words.White(tone).Middle();
        words.Object.SetParent(ribbon.Object);
        return ribbon.Object.Add(new PaddingBox(new Insets(80, 4, 80, 0))).High(104).Centred();
    }

    /// <summary>A line of text on a coloured band that fades out on both sides.</summary>
    public static BannerGradient Band(Component line, BannerGradientType colours, float padding)
    {
        var band = New("Band").Add(new BannerGradient());
        band.ApplyStyle(colours);
        band.Object.Add(new PaddingBox(new Insets(padding, 4, padding, 4)));
        line.Object.SetParent(band.Object);
        return band;
    }

    /// <summary>Creates a frame that can highlight any area of the screen.</summary>
    public static HighlightFrame HighlightFrame()
    {
        var frame = New("Highlight").Add(new HighlightFrame());
        frame.Object.Rect.Fill();
        return frame;
    }
}
