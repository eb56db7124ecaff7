using System.Collections;
using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows a chest: how it falls from the sky, waits, opens, pays its reward and disappears. The view outlives the chest, which leaves the
/// grid as soon as the player has the reward.
/// </summary>
public sealed class ExpansionChestView : GridTileView, IGridTileViewTemplate<ExpansionChest>
{
    private const string Picture = "expansionChest";
    private const float FallHeight = 420;
    private const double SecondsBeforeFountain = 0.35;
    private const double SecondsOpen = 0.5;
    private const double SecondsBeforeLeaving = 0.8;

    private readonly ExpansionChest _chest;
    private readonly AnimatedSprite _animation;
    private readonly PlingManager _plings;
    private readonly BuildingParticles _fountain;

    // Lets the chest fall from the sky.
    private readonly Tweener _entry = new(Tween.Shift(new Vector2(0, FallHeight), Vector2.Zero).Over(0.45f, Ease.In));
    private Routine? _routine;

    private ExpansionChestView(ExpansionChest chest, IsometricGridView grid)
        : base(chest, grid, Picture)
    {
        _chest = chest;
        _animation = RendererGroup!.Object.Add(new AnimatedSprite(RendererGroup.MainRenderer) { PlayOnStart = false });
        RendererGroup.Object.Add(_entry);
        _plings = Object.Add(new PlingManager(RendererGroup.MainRenderer));
        _fountain = new BuildingParticles(Object, TownEffects.CoinFountain, chest.Area.Size);
        Listen(OnOpened, on => chest.OpenedEvent += on, on => chest.OpenedEvent -= on);
        Listen(OnCollected, on => chest.CollectedEvent += on, on => chest.CollectedEvent -= on);
        if (chest.ExpansionBlock is { } block)
            Listen(OnUnlocked, on => block.UnlockedEvent += on, on => block.UnlockedEvent -= on);
    }

    protected override bool CanHide => false;

    public static GridTileView Create(IGridObject tile, IsometricGridView grid) => tile.Properties.ViewAssetName == Picture
        ? new ExpansionChestView((ExpansionChest)tile, grid)
        : new ExpansionRewardView((ExpansionChest)tile, grid);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_chest.IsOpen)
        {
            // The player opened the chest, but left the island before it had paid.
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
        _fountain.SetSortingOrder(sortingOrder);
    }

    // The view destroys itself after the last animation.
    protected internal override void OnGridObjectViewRemoved()
    {
    }

    private void OnUnlocked(IExpansionBlock block, Currency spent)
    {
        if (_routine is not { IsRunning: true })
            ShowIdle();
    }

    private void OnOpened() => Begin(OpenRoutine());

    private void OnCollected(Reward reward, decimal multiplier, ExpansionChestType chestType)
    {
        _plings.ShowCurrencyPlings(PlingParent, reward.Currencies, multiplier);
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
        _animation.Pause();
        RendererGroup.ShadowRenderer.IsEnabled = false;
        AudioManager.PlayClip(Clip.ChestAppear);
        _entry.PlayFromStart();
        while (_entry.IsPlaying)
            yield return null;
        RendererGroup.ShadowRenderer.IsEnabled = true;
        AudioManager.PlayClip(Clip.ChestHitFloor);
        BuildingParticles.PlayOnce(TownEffects.RoadPlacement, IsometricGridView.Object, _chest.Area);
        _animation.Play();
        while (_animation.IsPlaying)
            yield return null;
        ShowIdle();
    }

    private IEnumerator OpenRoutine()
    {
        yield return Fetch("expansionChest-open", "expansionChest-close", "expansionChest-exit");
        BuildingParticles.PlayOnce(TownEffects.Sparkle, IsometricGridView.Object, _chest.Area);
        Play("expansionChest-open");
        AudioManager.PlayClip(Clip.ChestCollect);
        yield return new WaitSeconds(SecondsBeforeFountain);
        _fountain.Play();
        AudioManager.PlayClip(Clip.ChestCoins);
        _chest.EarnRewardWithPopup();
    }

    private IEnumerator CollectedRoutine()
    {
        while (_animation.IsPlaying)
            yield return null;
        yield return new WaitSeconds(SecondsOpen);
        Play("expansionChest-close");
        AudioManager.PlayClip(Clip.ChestClose);
        while (_animation.IsPlaying)
            yield return null;
        yield return new WaitSeconds(SecondsBeforeLeaving);
        Play("expansionChest-exit");
        AudioManager.PlayClip(Clip.ChestDisappear);
        while (_animation.IsPlaying)
            yield return null;
        Object.Destroy();
    }

    // Waits until the pictures are loaded. Otherwise the first frames of the animation would be invisible.
    private static WaitForPictures Fetch(params IEnumerable<string> pictures) => new(pictures.SelectMany(Resources.Pictures.GetFrames));

    private void ShowIdle()
    {
        var isUnlocked = _chest.ExpansionBlock is { Unlocked: true };
        Play((isUnlocked ? "expansionChest-unlocked" : "expansionChest") + (IsOnWater ? "-afloat" : ""), isLooping: true);
    }

    private void Play(string picture, bool isLooping = false)
    {
        RendererGroup!.Show(picture);
        _animation.Play(new AnimatedSpriteDefinition
        {
            Sprites = Resources.Pictures.GetFrames(picture),
            FPS = isLooping ? 9 : 18,
            AnimationMode = isLooping ? AnimationMode.Loop : AnimationMode.Single,
            WaitAtEndSeconds = isLooping && !IsOnWater ? 2.5f : 0,
        });
    }
}
