using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows a chest from its arrival out of a clear sky until it has given all it had. It outlives the chest itself, which is gone from the
/// grid as soon as the player has the reward.
/// </summary>
public sealed class ExpansionChestView : GridTileView, IGridTileViewTemplate<ExpansionChest>
{
    private const string Picture = "expansionChest";
    private const float FallHeight = 420;
    private const double SecondsBeforeFountain = 0.35;
    private const double SecondsOpen = 0.5;
    private const double SecondsBeforeLeaving = 0.8;

    private ExpansionChest _chest = null!;
    private IExpansionBlock? _block;
    private Routine? _routine;

    public required AnimatedSprite AnimatedSprite { get; init; }

    public required PlingManager PlingManager { get; init; }

    public required BuildingParticles Fountain { get; init; }

    /// <summary>Lets it fall.</summary>
    public required Tweener EnterTweener { get; init; }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile)
    {
        if (tile.Properties.ViewAssetName != Picture)
            return ExpansionPrizeView.Create(tile.Properties.ViewAssetName);
        var root = new SceneObject("Chest");
        var pictures = GridObjectRendererGroup.CreateTappable(root, Picture);
        return root.Add(new ExpansionChestView
        {
            RendererGroup = pictures,
            AnimatedSprite = pictures.Object.Add(new AnimatedSprite { SpriteRenderer = pictures.MainRenderer, PlayOnStart = false }),
            PlingManager = root.Add(new PlingManager { Renderer = pictures.MainRenderer }),
            Fountain = BuildingParticles.Create(root, TownEffects.CoinFountain),
            EnterTweener = pictures.Object.Add(new Tweener(Tween.Shift(new Vector2(0, FallHeight), Vector2.Zero).Over(0.45f, Ease.In))),
        });
    }

    public override void Initialize(
        IGridObject gridTile, IsometricGridView isometricGridView, OverlayManager overlayManager,
        GridTileViewDependencies gridTileViewDependencies)
    {
        base.Initialize(gridTile, isometricGridView, overlayManager, gridTileViewDependencies);
        _chest = (ExpansionChest)gridTile;
        _block = _chest.ExpansionBlock;
        Fountain.Initialize(gridTile.Area.Size);
        _chest.OpenedEvent += OnOpened;
        _chest.CollectedEvent += OnCollected;
        if (_block != null)
            _block.UnlockedEvent += OnUnlocked;
        if (_chest.IsOpen)
        {
            // The player had left before it could pay.
            OnOpened();
        }
        else if (_chest.HasBeenShown)
        {
            ShowIdle();
        }
        else
        {
            _chest.Shown();
            Begin(EnterRoutine());
        }
    }

    protected override void OnSortingOrderChanged(int sortingOrder)
    {
        base.OnSortingOrderChanged(sortingOrder);
        Fountain.SetSortingOrder(sortingOrder);
    }

    // It still has to close and to say goodbye.
    protected internal override void OnGridObjectViewRemoved()
    {
    }

    protected override void OnDestroyed()
    {
        if (_chest != null)
        {
            _chest.OpenedEvent -= OnOpened;
            _chest.CollectedEvent -= OnCollected;
        }
        if (_block != null)
            _block.UnlockedEvent -= OnUnlocked;
        base.OnDestroyed();
    }

    private void OnUnlocked(IExpansionBlock block, Currency spent)
    {
        if (_routine is not { IsRunning: true })
            ShowIdle();
    }

    private void OnOpened() => Begin(OpenRoutine());

    private void OnCollected(Reward reward)
    {
        PlingManager.ShowCurrencyPlings(PlingParent, reward.Currencies, xpMultiplier: 1);
        Begin(CollectedRoutine());
    }

    private void Begin(IEnumerator routine)
    {
        _routine?.Stop();
        _routine = StartRoutine(routine);
    }

    private IEnumerator EnterRoutine()
    {
        RendererGroup!.SetHidden(true);
        yield return Fetch("expansionChest-enter");
        RendererGroup.SetHidden(false);
        Play("expansionChest-enter");
        AnimatedSprite.Pause();
        RendererGroup.ShadowRenderer.IsEnabled = false;
        AudioManager.PlayClip(Clip.ChestAppear);
        EnterTweener.PlayFromStart();
        while (EnterTweener.IsPlaying)
            yield return null;
        RendererGroup.ShadowRenderer.IsEnabled = true;
        AudioManager.PlayClip(Clip.ChestHitFloor);
        BuildingParticles.PlayOnce(TownEffects.RoadPlacement, IsometricGridView.Object, _chest.Area);
        AnimatedSprite.Play();
        while (AnimatedSprite.IsPlaying)
            yield return null;
        ShowIdle();
    }

    private IEnumerator OpenRoutine()
    {
        yield return Fetch("expansionChest-open", "expansionChest-close", "expansionChest-exit");
        Play("expansionChest-open");
        AudioManager.PlayClip(Clip.ChestCollect);
        yield return new WaitSeconds(SecondsBeforeFountain);
        Fountain.Play();
        _chest.EarnRewardWithPopup();
    }

    private IEnumerator CollectedRoutine()
    {
        while (AnimatedSprite.IsPlaying)
            yield return null;
        yield return new WaitSeconds(SecondsOpen);
        Play("expansionChest-close");
        AudioManager.PlayClip(Clip.ChestClose);
        while (AnimatedSprite.IsPlaying)
            yield return null;
        yield return new WaitSeconds(SecondsBeforeLeaving);
        Play("expansionChest-exit");
        AudioManager.PlayClip(Clip.ChestDisappear);
        while (AnimatedSprite.IsPlaying)
            yield return null;
        Object.Destroy();
    }

    // Until they are there it would not be seen at all.
    private static WaitForPictures Fetch(params IEnumerable<string> pictures) => new(pictures.SelectMany(Resources.Pictures.GetFrames));

    private void ShowIdle() => Play(
        (_block is { Unlocked: true } ? "expansionChest-unlocked" : "expansionChest") + (IsAfloat ? "-afloat" : ""), isLooping: true);

    private void Play(string picture, bool isLooping = false)
    {
        RendererGroup!.Show(picture);
        AnimatedSprite.Play(new AnimatedSpriteDefinition
        {
            Sprites = Resources.Pictures.GetFrames(picture),
            FPS = isLooping ? 9 : 18,
            AnimationMode = isLooping ? AnimationMode.Loop : AnimationMode.Single,
            WaitAtEndSeconds = isLooping && !IsAfloat ? 2.5f : 0,
        });
    }
}
