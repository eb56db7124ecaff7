using System.Collections;
using System.Numerics;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>
/// A chest that the player opens with up to three clicks; each further click brings out one item. Landmarks come last: the chest closes and
/// bursts open again.
/// </summary>
public sealed class TreasureChestView : Control, IKeyHandler
{
    private const double TapCooldown = 0.5;
    private const float FallHeight = 900, IdleSeconds = 2.6f;
    private const float ShakeSeconds = 0.5f, BurstSeconds = 0.1f, ClosingSeconds = 0.8f, LandmarkSeconds = 0.9f, CrouchSeconds = 0.1f, LeavingSeconds = 0.45f;

    private static readonly Clip[] TapClips = [Clip.TreasureChestTap1, Clip.TreasureChestTap2, Clip.TreasureChestTap3];

    private readonly ChestMotion _motion = new();
    private readonly ChestPicture _picture = Build.New("Chest").Add(new ChestPicture());
    private readonly ChestShadow _shadow = Build.New("Shadow").Add(new ChestShadow { Colour = Colour.Hex(0x1A0836) });

    // Light from inside the chest. It gets brighter as the lid opens.
    private readonly Image _light = Build.Picture(Resources.Pictures["effect-glow"], 900, 900);
    private readonly UIParticleRenderer _fountain = CreateParticles(ChestEffects.Fountain), _dust = CreateParticles(ChestEffects.Dust),
        _sparks = CreateParticles(ChestEffects.Sparks);

    // The chest comes nearer before a landmark bursts out of it.
    private readonly Tweener _approachTweener = new(Tween.Scale(1, 1.25f).Over(LandmarkSeconds));

    private RemainingChestContent? _content;
    private double _lastTap;
    private float _idleSeconds;
    private float _shakingSeconds;
    private float _flash;
    private bool _hasArrived;

    public TreasureChestView()
    {
        _light.Material = ChestEffects.AdditiveMaterial;
        _dust.ParticleSystem.Sprites = [Resources.Pictures["effect-puff"]];
        _sparks.ParticleSystem.Sprites = [Resources.Pictures["effect-sparkle"]];
        _motion.Landed += OnLanded;
        Build.New("Stand").Add(this).With(_shadow, 0.5f, 0.5f).With(_dust, 0.5f, 0.5f, 0, 60).With(_picture, 0.5f, 0.5f)
            .With(_light, 0.5f, 0.5f, 0, -190).With(_fountain, 0.5f, 0.5f, 0, -210).With(_sparks, 0.5f, 0.5f);
        Object.Add(_approachTweener);
    }

    /// <summary>
    /// Raised when the player clicks the chest. The arguments tell whether the cooldown was over, and whether the chest is open and empty.
    /// </summary>
    public event Action<bool, bool>? TreasureChestTappedEvent;

    public event Action? TreasureChestOpenedEvent;

    public event Action<RewardItemData>? TreasureChestRewardFlyStartEvent;

    /// <summary>Raised after the last item. The argument tells whether landmarks follow.</summary>
    public event Action<bool>? TreasureChestClosedEvent;

    public event Action<IReadOnlyList<BuildingReward>>? TreasureChestLandmarkOpenedEvent;

    public event Action? TreasureChestLeftEvent;

    /// <summary>The chest without its shadow and effects.</summary>
    public Component Picture => _picture;

    public bool IsOpen { get; private set; }

    /// <summary>Whether the chest wiggles when the player hasn't clicked it for a while.</summary>
    public bool CanWiggle { get; set; } = true;

    /// <summary>The number of clicks until the chest opens.</summary>
    public int TapsLeft { get; private set; }

    /// <summary>The number of items that are still in the chest.</summary>
    public int RewardsLeft => _content?.Count ?? 0;

    /// <summary>Drops a new chest from above.</summary>
    public void Initialize(TreasureChestRewards rewards, RewardDistributorView distributorView)
    {
        _content = new RemainingChestContent(rewards.Reward, distributorView);
        _lastTap = 0;
        _idleSeconds = 0;
        _shakingSeconds = 0;
        _flash = 0;

        // Small chests come several times a day, so one click opens them.
        TapsLeft = rewards.TreasureChestType is TreasureChestType.Wooden or TreasureChestType.Silver ? 1 : TapClips.Length;
        IsOpen = false;
        IsInteractable = true;
        _hasArrived = false;
        _approachTweener.StopAndReset();
        _motion.Reset(FallHeight);
        Show();
        StartRoutine(Arrive(new WaitForPictures([.. _picture.Show(rewards.TreasureChestType), .. _content.Pictures])));
    }

    /// <summary>Closes the empty chest and lets it jump out of the screen.</summary>
    public void Leave()
    {
        if (!IsInteractable)
            return;
        IsInteractable = false;
        CloseLid();
        AudioManager.PlayClip(Clip.Woosh);
        _motion.Squeeze(4);
        this.Invoke(() => _motion.Hop(4400), CrouchSeconds);
        this.Invoke(() => TreasureChestLeftEvent?.Invoke(), LeavingSeconds);
    }

    /// <summary>Does the same as a click on the middle of the chest.</summary>
    public void Tap()
    {
        if (IsUsable)
            Tap(Vector2.Zero);
    }

    bool IKeyHandler.OnKey(in InputEvent input)
    {
        if (input is not { Kind: InputKind.KeyDown, Key: Key.Enter or Key.KeypadEnter or Key.Space, IsRepeat: false } || !IsUsable)
            return false;
        Tap();
        return true;
    }

    protected override void OnPressed(Pointer pointer)
    {
        var camera = Object.GetInParents<Canvas>()!.Camera!;
        var place = Transform.ToLocal(camera.ScreenToWorld(pointer.Position));
        Tap(new Vector2(place.X, place.Y));
    }

    protected override void OnUpdate()
    {
        if (!_hasArrived)
            return;
        var seconds = (float)Application.Current.Clock.RealDelta;
        _idleSeconds += seconds;
        if (_idleSeconds > IdleSeconds && !IsOpen && IsInteractable && CanWiggle)
            Wiggle();
        if (_shakingSeconds > 0)
        {
            _shakingSeconds -= seconds;
            _motion.Push(MathF.Sin(_shakingSeconds * 75) * 6600 * seconds);
        }
        _flash = MathF.Max(0, _flash - (seconds * 3));
        _motion.Step(seconds);
        Show();
    }

    private static UIParticleRenderer CreateParticles(ParticleEffect effect)
    {
        var place = Build.New("Particles");
        return place.Add(new UIParticleRenderer(place.Add(new ParticleSystem(effect) { PlaysWhenEnabled = false })));
    }

    private IEnumerator Arrive(IWait pictures)
    {
        yield return pictures;
        _hasArrived = true;
        AudioManager.PlayClip(Clip.TreasureChestEnter);
    }

    private void OnLanded(float speed)
    {
        if (speed < 1500)
            return;
        _dust.ParticleSystem.Play();
        AudioManager.PlayClip(Clip.ChestHitFloor);
    }

    /// <param name="place">The click, relative to the middle of the chest.</param>
    private void Tap(Vector2 place)
    {
        if (!_hasArrived)
            return;
        var now = Application.Current.Clock.RealTime;
        var (isAfterCooldown, isFinalTap) = (now - _lastTap > TapCooldown, IsOpen && RewardsLeft == 0);
        _idleSeconds = 0;
        _sparks.Transform.Shift = place;
        _sparks.ParticleSystem.Stop();
        _sparks.ParticleSystem.Play();
        _motion.Push(Math.Clamp(place.X, -250, 250) * 0.55f);
        _motion.Squeeze(1.6f);
        if (!IsOpen && TapsLeft > 0)
            ClickClosedChest();
        else if (IsOpen && isAfterCooldown)
            TakeReward();
        if (!IsOpen || isAfterCooldown)
            _lastTap = now;
        TreasureChestTappedEvent?.Invoke(isAfterCooldown, isFinalTap);
    }

    private void ClickClosedChest()
    {
        AudioManager.PlayClip(TapClips[^TapsLeft--]);
        var force = TapClips.Length - TapsLeft;
        _motion.Hop(500 + (160 * force));
        _motion.KickLid(3 + force);
        if (TapsLeft == 0)
            Shake(ShakeSeconds, Burst);
    }

    private void Wiggle()
    {
        _idleSeconds = 0;
        AudioManager.PlayClip(Clip.TreasureChestIdleWiggle);
        _shakingSeconds = 0.25f;
        _motion.KickLid(3);
    }

    private void Shake(float seconds, Action onEnded)
    {
        AudioManager.PlayClip(Clip.TreasureChestShake);
        _shakingSeconds = seconds;
        this.Invoke(onEnded, seconds);
    }

    private void Burst()
    {
        AudioManager.PlayClip(Clip.TreasureChestBurstOpen);
        IsOpen = true;
        TreasureChestOpenedEvent?.Invoke();
        ThrowOpen();

        // The first item waits until the lid is out of its way.
        this.Invoke(TakeReward, BurstSeconds);
    }

    private void ThrowOpen()
    {
        _motion.LidTarget = 1;
        _motion.KickLid(14);
        _motion.Squeeze(5);
        _flash = 1;
    }

    private void TakeReward()
    {
        if (_content!.TryTake(out var reward))
        {
            _fountain.ParticleSystem.Sprites = [reward.Particles == null ? Resources.Pictures["effect-sparkle"] : reward.Sprite!];
            _fountain.ParticleSystem.StopAndClear();
            _fountain.ParticleSystem.Play();
            if (reward.ParticleClip is { } clip)
                AudioManager.PlayClip(clip);
            AudioManager.PlayClip(Clip.TreasureChestOpenTap);
            _flash = MathF.Max(_flash, 0.5f);
            TreasureChestRewardFlyStartEvent?.Invoke(reward);
            if (RewardsLeft == 0)
                Close(hasLandmark: false);
        }
        else if (_content.HasLandmark)
        {
            IsInteractable = false;
            Close(hasLandmark: true);
        }
    }

    private void Close(bool hasLandmark) => this.Invoke(
        () =>
        {
            // Without landmarks the lid stays open, because the last item is still above the chest.
            if (hasLandmark)
                CloseLid();
            TreasureChestClosedEvent?.Invoke(hasLandmark);
            if (!hasLandmark)
                return;
            _approachTweener.PlayFromStart();
            Shake(LandmarkSeconds, ShowLandmarks);
        },
        hasLandmark ? 0 : ClosingSeconds);

    private void CloseLid()
    {
        AudioManager.PlayClip(Clip.TreasureChestClose);
        _motion.LidTarget = 0;
    }

    private void ShowLandmarks()
    {
        AudioManager.PlayClip(Clip.TreasureChestBurstOpen2);
        ThrowOpen();
        TreasureChestLandmarkOpenedEvent?.Invoke(_content!.TakeLandmarks());
    }

    private void Show()
    {
        _picture.Lid = _motion.Lid;
        _picture.Transform.Shift = new Vector2(0, _motion.Height);
        _picture.Transform.Scale = _motion.Scale;
        _picture.Transform.Rotation = _motion.Lean;
        var near = MathF.Max(0, 1 - (_motion.Height / FallHeight));
        _shadow.Transform.Scale = new Vector2(0.5f + (0.5f * near));
        _shadow.Colour = _shadow.Colour.WithAlpha(0.6f * near);
        var shine = Math.Clamp(_motion.Lid, 0, 1);
        _light.Colour = Colour.Hex(0xFFE9A0).WithAlpha(MathF.Min(1, (0.3f * shine) + _flash));
        _light.Transform.Scale = new Vector2(0.5f + (0.4f * shine) + (0.6f * _flash));
    }
}
