using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Lets the player spin the fortune wheel and collect the rewards.</summary>
public sealed class WheelOfFortunePopup : Popup<WheelOfFortunePopupRequest>
{
    private const float FadeSeconds = 0.75f, FlashSeconds = 0.25f, PauseSeconds = 0.5f, Disabled = 0.5f, CelebrationSeconds = 3;

    private readonly Game _game;
    private readonly WheelOfFortune _wheel;
    private readonly QVBButton _close = Build.Close();
    private readonly WatchVideoButton _free;
    private readonly QVBText _title = Build.Heading().Middle().Wrapped();
    private readonly CurrencyButton _premium = Build.Price("wheel_turn").Grow();
    private readonly ParticleSystem _fountain = new(ChestEffects.Fountain) { PlaysWhenEnabled = false };
    private readonly CurrencyBarView[] _bars;
    private readonly Component _spinning;
    private readonly DateTimeTimerView _freeTimer;
    private readonly TextWaveAnimation _titleAnimation;
    private readonly NativeSharingButton? _sharing;
    private readonly Component _confetti = Build.FallingConfetti();
    private int _winner;
    private float _stateSeconds;

    // How dark the segments are since the player has skipped the spin, from 0 to 1.
    private float? _skip;

    public WheelOfFortunePopup(GameStage stage)
    {
        _game = stage.Game;
        _wheel = stage.Game.WheelOfFortune;
        _titleAnimation = new TextWaveAnimation(_title);
        _free = new WatchVideoButton(_game.PopupManager, "wheel_free", OnFreeSpinClicked, () => !_wheel.IsFreeSpinOnCooldown)
            .Align(CrossAlignment.Fill);
        _free.Initialize(_wheel.VideoAdsManager);
        _bars =
        [
            new CurrencyBarView(_game.Balance, CurrencyType.Token, 196, getsMore: false),
            new CurrencyBarView(_game.Balance, CurrencyType.Gold, 196),
            new CurrencyBarView(_game.Balance, CurrencyType.Cash, 224),
        ];
        var timer = Build.Strong().Middle();
        var freeTimer = Build.Row(Build.Tight, Build.Icon("clock", 40), timer);
        _freeTimer = freeTimer.Object.Add(new DateTimeTimerView(timer));
        _spinning = Build.Column(Build.Near, _free, freeTimer, Build.Row(Build.Near, NormalSpinButton, _premium));
        var panel = Build.Framed(
            Surfaces.Sheet(34, 8), Build.Column(Build.Near, _title, _spinning, SkipButton, CollectButton), new Insets(30, 26, 30, 30)).Wide(500);
        var fountain = Build.New("Fountain");
        fountain.Add(_fountain);
        Wheel.With(fountain.Add(new UIParticleRenderer(_fountain)), 0.5f, 0.2f);
        NormalSpinButton.Button.Clicked += () => Spin(_wheel.NormalSpin);
        _premium.Button.Clicked += () => Spin(_wheel.PremiumSpin);
        SkipButton.Clicked += OnSkipSpinClicked;
        CollectButton.Clicked += Collect;
        _close.Clicked += OnCloseClicked;
        Wheel.Stopped += OnStopped;

        // The character stands behind the wheel at every window size.
        var wheelAndPanel = Build.Row(Build.Edge, Wheel, panel.Align(CrossAlignment.End));
        var gains = new CurrencyAnimatorTargetFinder { Priority = 1 };
        var level = LevelExtraXPEventView.CreateBar(stage, gains);
        var balances = Build.Column(Build.Near, [level.ToStart(), .. _bars.Select(bar => bar.ToStart())]);
        foreach (var part in (ReadOnlySpan<Component>)[panel, balances])
            part.Object.Add(new NativeSharingScreenshotToggle());
        var character = Build.Person("tada-thrilled", 980);
        var sky = Build.Celebration(Tone.Purple, x: 0.45f, hasConfetti: false);
        (sky.Bright, sky.Deep) = (Colour.Hex(0x8A5CF0), Colour.Hex(0x2C1E86));
        sky.Object.Add(Winnings.TargetFinder);
        sky.Object.Add(new EventCharacter(character)).Initialize<FortuneSpinnerTutorial>(_game.TutorialManager);
        sky.Object.Add(gains);
        foreach (var bar in _bars)
        {
            gains.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
            if (Balance.CanPurchaseMissingCurrencies(new Currency(bar.CurrencyType, 0)))
                bar.PlusButton.Clicked += () => _game.PopupManager.RequestInActiveSequence(new ShopPopupRequest(bar.CurrencyType));
        }
        this.In(
            sky.With(_confetti, 0.5f, 0, 0, -40).With(character, 0.72f, 1, 152, -490)
                .Lay(Build.ScaleToFit(wheelAndPanel), new Insets(250, Build.Far, Build.Edge, Build.Far))
                .Over(balances, 0, 0, 48, 30)
                .Over(Winnings, 0, 1, 48, -Build.Edge).Over(_close, 1, 0, -28, 24),
            Wheel);
        Wheel.RewardSource.Add(new CurrencyAnimationSource()).Initialize(this);
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.FortuneSpinner, isBesideClose: true);
    }

    public event Action<State>? WheelOfFortuneStateChangedEvent;

    public enum State
    {
        WaitingForSpin = 0,
        Spinning = 1,
        CollectReward = 2,
        Transition = 3,
    }

    public WheelOfFortuneView Wheel { get; } = new();

    public WheelOfFortuneWinnings Winnings { get; } = new();

    public CurrencyButton NormalSpinButton { get; } = Build.Price("wheel_turn").Grow();

    public QVBButton SkipButton { get; } = Build.Button("wheel_skip", Tone.Blue).High(92).Align(CrossAlignment.Fill);

    public QVBButton CollectButton { get; } = Build.Button("collect").High(92).Align(CrossAlignment.Fill);

    public State CurrentState { get; private set; }

    public override string AnalyticsScreenName => "wheel_of_fortune";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.WheelOfFortunePopup;

    protected override bool CanCloseManually => base.CanCloseManually && CurrentState is State.WaitingForSpin or State.CollectReward;

    protected override void OnPopupOpen(WheelOfFortunePopupRequest request)
    {
        Listen(UpdateFreeSpinButton, on => _wheel.CanPlayChangedEvent += on, on => _wheel.CanPlayChangedEvent -= on);
        Listen(OnRewardsChanged, on => _wheel.RewardsChangedEvent += on, on => _wheel.RewardsChangedEvent -= on);
        Listen<Action<int>>(OnSpin, on => _wheel.SpinEvent += on, on => _wheel.SpinEvent -= on);
        Listen<Action<WheelOfFortuneReward>>(OnRewardCollected, on => _wheel.RewardCollectedEvent += on, on => _wheel.RewardCollectedEvent -= on);
        Winnings.Clear();
        NormalSpinButton.Initialize(_wheel.NormalCost, _game.Balance);
        _premium.Initialize(_wheel.PremiumCost, _game.Balance);
        ShowWheel();
        if (_wheel.PendingReward is { } reward)
            OnSpin(reward.Index);
        else
            UpdateState(State.WaitingForSpin);
    }

    protected override void OnHandleCloseClicked()
    {
        if (CurrentState is State.CollectReward)
            _wheel.CollectReward(earnSource: null);
        base.OnHandleCloseClicked();
    }

    protected override void OnPopupClosed()
    {
        NormalSpinButton.Deinitialize();
        _premium.Deinitialize();
        Winnings.Clear();
        base.OnPopupClosed();
    }

    protected override void OnUpdate()
    {
        var seconds = (float)Application.Current.Clock.RealDelta;
        if (_skip is { } skip && CurrentState is State.Spinning)
            Skip(Math.Min(1, skip + (seconds / FadeSeconds)));
        if (CurrentState is not (State.CollectReward or State.Transition))
            return;
        _stateSeconds += seconds;

        // The winning segment flashes once when the wheel has stopped, and three times when the player collects the reward.
        var flashing = (CurrentState is State.CollectReward ? 1 : 3) * FlashSeconds;
        Wheel.Flash = _stateSeconds < flashing ? Ease.ThereAndBack(_stateSeconds / FlashSeconds % 1) : 0;
        if (CurrentState is State.CollectReward)
            return;

        // Then the wheel goes dark and comes back with new rewards.
        var fading = (_stateSeconds - flashing - PauseSeconds) / FadeSeconds;
        if (fading >= 1 && Wheel.Winner >= 0)
            ShowWheel();
        Wheel.Shade.Darkness = fading < 0 ? Disabled : fading < 1 ? float.Lerp(Disabled, 1, fading) : Math.Clamp(2 - fading, 0, 1);
        if (fading < 2)
            return;
        UpdateState(State.WaitingForSpin);
        _wheel.TryExtraSpin(Winnings.Winnings);
    }

    private static void Spin(Action spin)
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        spin();
    }

    private bool OnFreeSpinClicked()
    {
        AudioManager.PlayClip(Clip.ButtonClick);
        return _wheel.TryFreeSpin();
    }

    private void OnSkipSpinClicked()
    {
        if (Wheel.CanSkip)
            _skip ??= 0;
    }

    private void Skip(float darkness)
    {
        _skip = Wheel.Shade.Darkness = darkness;
        if (darkness >= 1)
            Wheel.Skip();
    }

    private void ShowWheel() => Wheel.Show(_wheel.CurrentRewards.Rewards, _game.Sales.GetXPMultiplier());

    // During the transition, the old rewards stay until the wheel is dark.
    private void OnRewardsChanged()
    {
        if (CurrentState is not State.Transition || Wheel.Winner < 0)
            ShowWheel();
    }

    private void OnSpin(int index)
    {
        // A damaged save may contain an invalid index.
        _winner = Math.Clamp(index, 0, _wheel.CurrentRewards.Rewards.Count - 1);
        _skip = null;
        Wheel.Spin(_winner);
        UpdateState(State.Spinning);
    }

    private void OnStopped()
    {
        AudioManager.PlayClip(Clip.WheelOfFortuneSuccess);
        Wheel.Celebrate(CelebrationSeconds);
        UpdateState(State.CollectReward);
    }

    private void Collect()
    {
        if (_wheel.PendingReward is not { } reward)
            return;
        AudioManager.PlayClip(Clip.ButtonClick);
        Winnings.PrepareItem(reward.VideoReward.Currency);
        Application.Current.Canvases.UpdateNow();
        _wheel.CollectReward(earnSource: this);
    }

    private void OnRewardCollected(WheelOfFortuneReward reward)
    {
        if (IsClosing)
            return;
        var paid = _wheel.GetPayment(reward);
        AudioManager.PlayClip(Clip.WheelOfFortuneCollect);
        _fountain.Sprites = [CurrencySpriteAssetCollection.GetAsset(paid).DefaultSprite];
        _fountain.StopAndClear();
        _fountain.Play();
        Winnings.Add(paid);
        UpdateState(State.Transition);
        Wheel.CollectWinner();
    }

    private void UpdateState(State state)
    {
        (CurrentState, _stateSeconds) = (state, 0);
        var (canSpin, canCollect) = (state is State.WaitingForSpin, state is State.CollectReward);
        _close.Object.IsActive = canSpin;
        _spinning.Object.IsActive = canSpin;
        SkipButton.Object.IsActive = state is State.Spinning;
        CollectButton.Object.IsActive = canCollect;
        _confetti.Object.IsActive = canCollect;
        _sharing?.Object.IsActive = canCollect;
        _title.LocalizedString = Localization.Key(state switch
        {
            State.WaitingForSpin => "wheel_try",
            State.Spinning => "wheel_spinning",
            _ => "wheel_won_this",
        });
        if (canCollect)
            _titleAnimation.Play();
        else
            _titleAnimation.Stop();
        if (canSpin || state is State.Spinning)
        {
            Wheel.Shade.Darkness = 0;
            Wheel.Flash = 0;
            Wheel.Winner = -1;
        }
        else
        {
            (Wheel.Shade.Darkness, Wheel.Winner) = (Disabled, _winner);
            AudioManager.PlayClip(Clip.RewardPling);
        }
        foreach (var bar in _bars)
            bar.PlusButton.IsInteractable = canSpin && bar.CurrencyType is not CurrencyType.Token;
        UpdateFreeSpinButton();
        WheelOfFortuneStateChangedEvent?.Invoke(state);
    }

    private void UpdateFreeSpinButton()
    {
        _free.IsOffered = !_wheel.IsFreeSpinOnCooldown;
        _free.UpdateLook();
        _freeTimer.Object.IsActive = _wheel.IsFreeSpinOnCooldown;
        if (_wheel.IsFreeSpinOnCooldown)
            _freeTimer.StartTimer(_wheel.GetNextFreeSpinTime());
        else
            _freeTimer.StopTimer();
    }
}
