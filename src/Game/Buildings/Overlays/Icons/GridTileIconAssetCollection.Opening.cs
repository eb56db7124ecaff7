using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The grand opening of a building.</summary>
public static partial class GridTileIconAssetCollection
{
    private static readonly ParticleEffect Confetti = new()
    {
        Duration = 0.2f,
        Bursts = [new ParticleBurst(0, 60)],
        Lifetime = (1.2f, 2),
        Shape = EmissionShape.Box,
        Extent = new Vector2(110, 30),
        Speed = (150, 380),
        Scatter = 70,
        Gravity = new Vector2(0, -420),
        Drag = 0.6f,
        Size = (9, 15),
        Rotation = (0, 360),
        Spin = (-500, 500),
        Colours = [Colour.Hex(0xFF5A5A), Colour.Hex(0xFFC62E), Colour.Hex(0x4CC4F4), Colour.Hex(0x7ADB4A), Colour.Hex(0xC07AF0)],
        ColourOverLife = [Colour.White, Colour.White, Colour.White.WithAlpha(0)],
    };

    private static OpeningBannerOverlay AddOpeningBanner(SceneObject root)
    {
        var rect = root.Rect;
        var ribbonSprite = Resources.Pictures["banner-ribbon"];
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0.5f, 0), new(0.5f, 0), new(0.5f, 0));
        rect.Size = ribbonSprite.Size * 0.55f;

        // The banner pops up as a whole, and is as wide as its house.
        var banner = new SceneObject("Banner", new UIRect { Pivot = rect.Pivot }, root);
        banner.Rect.Fill();
        var balloons = AddBalloons(banner, 0.04f, -6);
        AddBalloons(banner, 0.96f, 6);
        var ribbon = banner.Add(new Image { Sprite = ribbonSprite, CatchesPointer = true });
        var scissors = Put(banner, Build.Picture(Resources.Pictures["banner-scissors"], 60, 60), 0.5f, 1);
        var confetti = new SceneObject("Confetti", new UIRect(), banner).Add(
            new ParticleSystem(Confetti) { PlaysWhenEnabled = false, Sprites = [new Sprite(Texture.White)] });
        confetti.Object.Add(new UIParticleRenderer { ParticleSystem = confetti });
        return root.Add(new OpeningBannerOverlay
        {
            Banner = banner.Rect,
            Button = banner.Add(new Button { TakesFocus = false }),
            Tweener = AddPop(root),
            ScissorsTweener = scissors.Object.Add(new Tweener(
                Tween.Scale(1, 1.14f).Over(1.1f, Ease.ThereAndBack), Tween.Rotation(-8, 8).Over(1.1f, Ease.ThereAndBack))
            { Loop = true }),
            OpeningAnimation = root.Add(new AnimatedSpriteImage
            {
                Image = ribbon,
                PlayOnStart = false,
                Definition = new AnimatedSpriteDefinition
                {
                    Sprites = Resources.Pictures.GetFrames("banner-cut"),
                    FPS = 24,
                    AnimationMode = AnimationMode.Single,
                },
            }),
            OpeningFinishedTweener = balloons.Object.Add(new Tweener(Tween.Fade(1, 0).Over(0.4f).On(root))),
            Confetti = confetti,
            Priority = 95,
        });
    }

    private static Image AddBalloons(SceneObject root, float x, float lean)
    {
        var balloons = Put(root, Build.Picture(Resources.Pictures["banner-balloons"], 44, 66), x, 0.95f);
        balloons.Object.Add(new Tweener(Tween.Rotation(-lean, lean).Over(2.6f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        return balloons;
    }
}
