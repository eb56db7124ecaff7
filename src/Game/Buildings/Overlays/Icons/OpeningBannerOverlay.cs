using System.Collections;
using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>The ribbon in front of a finished building. A click cuts it and opens the building.</summary>
public sealed class OpeningBannerOverlay : ButtonGridTileIcon, IDrag
{
    private const float MinSize = 0.6f;

    private static readonly ParticleEffect Paper = new()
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

    private readonly Tweener _scissors, _balloonsFade;
    private readonly AnimatedSpriteImage _ribbon;
    private readonly ParticleSystem _confetti;
    private RestartableRoutine? _grandOpening;
    private Func<float>? _findFreeHeight;

    public OpeningBannerOverlay(SceneObject root)
        : base(root, priority: 95, AddBanner(root))
    {
        var banner = Button.Object;
        var scissors = GridTileIconAssetCollection.Put(banner, Build.Picture(Resources.Pictures["banner-scissors"], 60, 60), 0.5f, 1);
        _scissors = scissors.Object.Add(new Tweener(
            Tween.Scale(1, 1.14f).Over(1.1f, Ease.ThereAndBack), Tween.Rotation(-8, 8).Over(1.1f, Ease.ThereAndBack))
        { Loop = true });
        _confetti = new SceneObject("Confetti", new UIRect(), banner).Add(
            new ParticleSystem(Paper) { PlaysWhenEnabled = false, Sprites = [new Sprite(Texture.White)] });
        _confetti.Object.Add(new UIParticleRenderer(_confetti));
        _ribbon = root.Add(new AnimatedSpriteImage(banner.Get<Image>()!)
        {
            PlayOnStart = false,
            Definition = new AnimatedSpriteDefinition
            {
                Sprites = Resources.Pictures.GetFrames("banner-cut"),
                FPS = 24,
                AnimationMode = AnimationMode.Single,
            },
        });
        _balloonsFade = banner.Children[0].Add(new Tweener(Tween.Fade(1, 0).Over(0.4f).On(root)));
    }

    /// <summary>The ribbon with its balloons and scissors, scaled to the width of the building.</summary>
    public UIRect Banner => Button.Object.Rect;

    public override bool SpansPicture => true;

    /// <param name="onClicked">Opens the building.</param>
    /// <param name="findFreeHeight">Returns the height at which no other building covers the ribbon, as a share of the picture.</param>
    public void Initialize(Action onClicked, Func<float> findFreeHeight)
    {
        Initialize(onClicked);
        _findFreeHeight = findFreeHeight;
        UpdatePlace();
    }

    public void OnDrag(Pointer pointer) => Object.GetInParents<OverlayManager>()!.CollectSwipe.Begin(pointer, this);

    protected override void OnStateChanged(VisibilityStatus state)
    {
        // The player may have built in front of it while it was hidden.
        if (IsVisible)
            UpdatePlace();
        if (state is VisibilityStatus.Hidden or VisibilityStatus.AnimatingToShow)
            _scissors.StopAndReset();
        else if (state is VisibilityStatus.Showing)
            _scissors.PlayIfStopped();
    }

    protected override void RemoveIcon()
    {
        _grandOpening ??= new RestartableRoutine(this, GrandOpening);
        _grandOpening.StartRoutine(restartIfPlaying: true);
    }

    private static SceneObject AddBanner(SceneObject root)
    {
        var (rect, ribbon) = (root.Rect, Resources.Pictures["banner-ribbon"]);
        rect.AnchorMin = new(0.5f, 0);
        rect.AnchorMax = new(0.5f, 0);
        rect.Pivot = new(0.5f, 0);
        rect.Size = ribbon.Size * 0.55f;
        var banner = GridTileIconAssetCollection.AddPart(root);
        AddBalloons(banner, 0.04f, -6);
        AddBalloons(banner, 0.96f, 6);
        banner.Add(new Image { Sprite = ribbon });
        return banner;
    }

    // Clickable, because other buildings may cover the ribbon itself.
    private static void AddBalloons(SceneObject banner, float x, float lean)
    {
        var balloons = GridTileIconAssetCollection.Put(banner, Build.Picture(Resources.Pictures["banner-balloons"], 44, 66), x, 0.95f);
        balloons.CatchesPointer = true;
        balloons.Object.Add(new Tweener(Tween.Rotation(-lean, lean).Over(2.6f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
    }

    private void UpdatePlace()
    {
        var (rect, height) = (Object.Rect, _findFreeHeight?.Invoke() ?? 0);
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { Y = height }, rect.AnchorMax with { Y = height });
        Banner.Scale = new Vector2(Math.Clamp(((UIRect)rect.Parent!).Size.X / rect.Size.X, MinSize, 1));
    }

    private IEnumerator GrandOpening()
    {
        Button.IsInteractable = false;
        _scissors.Object.IsActive = false;
        _confetti.Play();
        yield return new WaitForPictures(_ribbon.Definition!.Sprites);
        _ribbon.PlayFromStart();
        while (_ribbon.IsPlaying)
            yield return null;
        _balloonsFade.Play();
        yield return new WaitUntil(() => !_confetti.IsPlaying && !_balloonsFade.IsPlaying);
        OnIconRemoved();
    }
}
