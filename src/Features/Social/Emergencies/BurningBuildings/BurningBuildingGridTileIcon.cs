using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>
/// Balloon with a bucket above a burning building. Each click pours water; the ring around the bucket shows the progress.
/// </summary>
public sealed class BurningBuildingGridTileIcon : GridTileIcon, IGridTileIconTemplate
{
    // Time from the click until the water reaches the fire.
    private const float FallSeconds = 0.25f;

    private static readonly ParticleEffect Water = new()
    {
        Duration = 0.1f,
        Bursts = [new ParticleBurst(0, 7)],
        Lifetime = (0.28f, 0.4f),
        Shape = EmissionShape.Box,
        Extent = new Vector2(40, 16),
        Speed = (40, 110),
        Direction = -60,
        Scatter = 40,
        Gravity = new Vector2(0, -700),
        Size = (16, 30),
        Rotation = (-20, 20),
        IsLocal = true,
        MaxCount = 60,
    };

    private readonly SegmentedRing _ring = new SceneObject("Taps", new UIRect()).Add(new SegmentedRing(8) { Tone = Tone.Blue }).Wide(92).High(92);
    private readonly ParticleSystem _drops = new(Water) { PlaysWhenEnabled = false, Sprites = [Resources.Pictures["icon-drop"]] };
    private readonly Tweener _pourTweener;
    private BurningBuildingProgressor? _fire;

    private BurningBuildingGridTileIcon(SceneObject root)
    {
        root.Rect.Size = new Vector2(116, 132);
        var balloon = root.Add(new Image { Sprite = Resources.Pictures["ui-balloon"], CatchesPointer = true });
        var (bucket, drops) = (Build.Icon("bucket", 60), new SceneObject("Drops", new UIRect()));
        drops.Add(_drops);
        balloon.With(_ring, 0.5f, 0.405f).With(bucket, 0.5f, 0.40f).With(drops.Add(new UIParticleRenderer(_drops)), 0.72f, 0.5f);
        _pourTweener = bucket.Object.Add(
            new Tweener(Tween.Rotation(0, -70).Over(0.3f, Ease.ThereAndBack), Tween.Scale(1, 1.15f).Over(0.3f, Ease.ThereAndBack)));
        root.Add(new Button { TakesFocus = false }).Clicked += OnClicked;
        Tweener = GridTileIconAssetCollection.AddPop(root);
        Priority = 120;
        root.Add(this);
    }

    public static GridTileIconType GetIconType() => GridTileIconType.WaterBucket;

    public static GridTileIcon AddTo(SceneObject root) => new BurningBuildingGridTileIcon(root);

    public void Initialize(BurningBuildingProgressor fire)
    {
        _fire = fire;
        Listen(ShowProgress, on => fire.ProgressChangedEvent += on, on => fire.ProgressChangedEvent -= on);
        ShowProgress();
    }

    private void ShowProgress() => (_ring.Parts, _ring.Lit) = (_fire!.Target, _fire.Progress);

    private void OnClicked()
    {
        if (_fire is not { IsCompleted: false })
            return;
        AudioManager.PlayClip(Clip.TapBucket);
        _pourTweener.PlayFromStart();
        _drops.Stop();
        _drops.Play();
        StartRoutine(Pour(_fire));
    }

    private static IEnumerator Pour(BurningBuildingProgressor fire)
    {
        yield return new WaitSeconds(FallSeconds);
        AudioManager.PlayClip(Clip.WaterSplash);
        fire.AddProgress();
    }
}
