using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A bucket above a fire. Each tap empties it once, and the ring around it counts.</summary>
public sealed class WaterBucketIcon : GridTileIcon, IGridTileIconTemplate
{
    // As long as water falls.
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

    private BurningBuildingProgressor? _fire;

    public required Button Button { get; init; }

    public required PartedRing Ring { get; init; }

    public required Tweener PourTweener { get; init; }

    public required ParticleSystem Drops { get; init; }

    public static GridTileIconType GetIconType() => GridTileIconType.WaterBucket;

    public static GridTileIcon AddTo(SceneObject root)
    {
        root.Rect.Size = new Vector2(116, 132);
        var balloon = root.Add(new Image { Sprite = Resources.Pictures["ui-balloon"], CatchesPointer = true });
        var ring = new SceneObject("Taps", new UIRect()).Add(new PartedRing(8) { Tone = Tone.Blue }).Wide(92).High(92);
        var bucket = Build.Icon("bucket", 60);
        var drops = new SceneObject("Drops", new UIRect());
        var water = drops.Add(new ParticleSystem(Water) { PlaysWhenEnabled = false, Sprites = [Resources.Pictures["icon-drop"]] });
        balloon.With(ring, 0.5f, 0.405f).With(bucket, 0.5f, 0.40f).With(drops.Add(new UIParticleRenderer { ParticleSystem = water }), 0.72f, 0.5f);
        return root.Add(new WaterBucketIcon
        {
            Button = root.Add(new Button { TakesFocus = false }),
            Ring = ring,
            PourTweener = bucket.Object.Add(new Tweener(Tween.Rotation(0, -70).Over(0.3f, Ease.ThereAndBack), Tween.Scale(1, 1.15f).Over(0.3f, Ease.ThereAndBack))),
            Drops = water,
            Tweener = GridTileIconAssetCollection.AddPop(root),
            Priority = 120,
        });
    }

    public void Initialize(BurningBuildingProgressor fire)
    {
        _fire = fire;
        fire.ProgressChangedEvent += ShowProgress;
        ShowProgress();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Button.Clicked += OnClicked;
    }

    protected override void OnDestroyed()
    {
        _fire?.ProgressChangedEvent -= ShowProgress;
        base.OnDestroyed();
    }

    private void ShowProgress() => (Ring.Parts, Ring.Lit) = (_fire!.Target, _fire.Progress);

    private void OnClicked()
    {
        if (_fire is not { IsCompleted: false })
            return;
        AudioManager.PlayClip(Clip.TapBucket);
        PourTweener.PlayFromStart();
        Drops.Stop();
        Drops.Play();
        StartRoutine(Pour(_fire));
    }

    private static IEnumerator Pour(BurningBuildingProgressor fire)
    {
        yield return new WaitSeconds(FallSeconds);
        AudioManager.PlayClip(Clip.WaterSplash);
        fire.AddProgress();
    }
}
