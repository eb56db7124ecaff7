using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>The player turns the fortune wheel, takes what he has won, and turns again.</summary>
public sealed class WheelOfFortunePopup : Popup<WheelOfFortunePopupRequest>, IPopupTemplate
{
    private const float FadeSeconds = 0.35f, FlashSeconds = 0.75f, Disabled = 0.5f, CelebrationSeconds = 3, AdmireSeconds = 1.2f;

    private Core.Game _game = null!;
    private WheelOfFortune _wheel = null!;
    private NativeSharingButton? _sharing;
    private int _winner;
    private float _transition;

    public enum State
    {
        WaitingForSpin = 0,
        Spinning = 1,
        CollectReward = 2,
        Transition = 3,
    }

    public event Action<State>? WheelOfFortuneStateChangedEvent;

    public required WheelOfFortuneView Wheel { get; init; }

    public required WheelOfFortuneWinnings Winnings { get; init; }

    public required IReadOnlyList<CurrencyBarView> CurrencyBars { get; init; }

    public required QVBButton CloseButton { get; init; }

    public required QVBText Title { get; init; }

    public required QVBText OddsText { get; init; }

    public required SceneObject SpinRoot { get; init; }

    public required QVBButton FreeSpinButton { get; init; }

    public required DateTimeTimerView FreeSpinTimer { get; init; }

    public required CurrencyButton NormalSpinButton { get; init; }

    public required CurrencyButton PremiumSpinButton { get; init; }

    public required QVBButton SkipButton { get; init; }

    public required QVBButton CollectButton { get; init; }

    public required CurrencyAnimationSource PrizeSource { get; init; }

    public required ParticleSystem Fountain { get; init; }

    public State CurrentState { get; private set; }

    public override string AnalyticsScreenName => "wheel_of_fortune";

    protected override FPSLimitRequestSource? FluidFramesSource => FPSLimitRequestSource.WheelOfFortunePopup;

    protected override bool CanCloseManually => base.CanCloseManually && CurrentState is State.WaitingForSpin or State.CollectReward;

    public static Popup Create()
    {
        var (wheel, winnings, close) = (WheelOfFortuneView.Create(), WheelOfFortuneWinnings.Create(), Build.Close());
        CurrencyBarView[] bars =
        [
            CurrencyBarView.Create(CurrencyType.Token, "token", 196), CurrencyBarView.Create(CurrencyType.Gold, "gold", 196),
            CurrencyBarView.Create(CurrencyType.Cash, "cash", 224),
        ];
        var (title, odds) = (Build.Heading().Middle().Wrapped(), Build.Small().White().Middle());
        var (free, timer) = (Build.Button("wheel_free", icon: "video").Stand(Stand.Fill), Build.Strong().Middle());
        var (normal, premium) = (Build.Price("wheel_turn").Grow(), Build.Price("wheel_turn").Grow());
        var freeTimer = Build.Row(Build.Tight, Build.Icon("clock", 40), timer);
        var spin = Build.Column(Build.Near, free, freeTimer, Build.Row(Build.Near, normal, premium));
        var (skip, collect) = (Build.Button("wheel_skip", Tone.Blue).High(92).Stand(Stand.Fill), Build.Button("collect").High(92).Stand(Stand.Fill));
        var panel = Build.Framed(Surfaces.Sheet(34, 8), Build.Column(Build.Near, title, spin, skip, collect), new Insets(30, 26, 30, 30)).Wide(500);
        var fountain = Build.New("Fountain");
        var popup = new WheelOfFortunePopup
        {
            Wheel = wheel,
            Winnings = winnings,
            CurrencyBars = bars,
            CloseButton = close,
            Title = title,
            OddsText = odds,
            SpinRoot = spin.Object,
            FreeSpinButton = free,
            FreeSpinTimer = freeTimer.Object.Add(new DateTimeTimerView { TimerLabel = timer }),
            NormalSpinButton = normal,
            PremiumSpinButton = premium,
            SkipButton = skip,
            CollectButton = collect,
            PrizeSource = wheel.WinningPlace.Add(new CurrencyAnimationSource()),
            Fountain = fountain.Add(new ParticleSystem(ChestEffects.Fountain) { PlaysWhenEnabled = false }),
        };
        wheel.With(fountain.Add(new UIParticleRenderer { ParticleSystem = popup.Fountain }), 0.5f, 0.2f).With(odds, 0.5f, 1, 0, 16);
        free.Clicked += () => popup._wheel.TryFreeSpin();
        normal.Button.Clicked += () => popup._wheel.NormalSpin();
        premium.Button.Clicked += () => popup._wheel.PremiumSpin();
        skip.Clicked += wheel.Skip;
        collect.Clicked += popup.Collect;
        close.Clicked += popup.OnCloseClicked;
        wheel.Stopped += popup.OnStopped;

        // The showman stands behind his wheel, whatever the shape of the window.
        var stage = Build.Row(Build.Edge, wheel, panel.Stand(Stand.End));
        var purse = Build.Column(Build.Near, [.. bars.Select(bar => bar.ToStart())]);
        foreach (var part in (ReadOnlySpan<Component>)[panel, purse])
            part.Object.Add(new NativeSharingScreenshotToggle());
        var sky = Build.Feast(Tone.Purple, x: 0.45f, hasConfetti: false);
        (sky.Bright, sky.Deep) = (Colour.Hex(0x8A5CF0), Colour.Hex(0x2C1E86));
        sky.Object.Add(winnings.TargetFinder);
        var gains = sky.Object.Add(new CurrencyAnimatorTargetFinder { Priority = 1 });
        foreach (var bar in bars)
            gains.CurrencyTargets[bar.CurrencyType] = bar.CurrencyAnimationTarget;
        return popup.In(
            sky.With(Build.Person("tada-thrilled", 980), 0.72f, 1, 152, -490)
                .Lay(Build.Fitted(stage), new Insets(250, Build.Far, Build.Edge, Build.Far))
                .Over(purse, 0, 0, 48, 30)
                .Over(winnings, 0, 0.5f, 70, 90).Over(close, 1, 0, -28, 24),
            wheel);
    }

    public override void Initialize(GameStage stage)
    {
        base.Initialize(stage);
        (_game, _wheel) = (stage.Game, stage.Game.Get<WheelOfFortune>());
        foreach (var bar in CurrencyBars)
        {
            bar.Initialize(_game.Balance);
            if (Balance.CanPurchaseMissingCurrencies(new Currency(bar.CurrencyType, 0)))
                bar.PlusButton.Clicked += () => _game.PopupManager.RequestInActiveSequence(new Shop.ShopPopupRequest(bar.CurrencyType));
        }
        PrizeSource.Initialize(this);
        _sharing = NativeSharingButton.AddTo(this, stage, NativeSharingButtonType.FortuneSpinner, isBesideClose: true);
        _wheel.CanPlayChangedEvent += UpdateFreeSpinButton;
        _wheel.SpinEvent += OnSpin;
        _wheel.RewardCollectedEvent += OnRewardCollected;
    }

    protected override void OnPopupOpen(WheelOfFortunePopupRequest request)
    {
        Winnings.Clear();
        NormalSpinButton.Initialize(_wheel.NormalCost, _game.Balance);
        PremiumSpinButton.Initialize(_wheel.PremiumCost, _game.Balance);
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
        PremiumSpinButton.Deinitialize();
        Winnings.Clear();
        base.OnPopupClosed();
    }

    protected override void OnUpdate()
    {
        if (CurrentState is not State.Transition)
            return;
        _transition += (float)Application.Current.Clock.RealDelta;

        // The part flashes, the wheel goes dark, and comes back as another one.
        var fading = (_transition - FlashSeconds) / FadeSeconds;
        Wheel.Shade.Flash = fading < 0 ? Ease.ThereAndBack(_transition * 3 / FlashSeconds % 1) * 0.7f : 0;
        if (fading >= 1 && Wheel.Shade.Winner >= 0)
            ShowWheel();
        Wheel.Shade.Darkness = fading < 0 ? Disabled : fading < 1 ? float.Lerp(Disabled, 1, fading) : Math.Clamp(2 - fading, 0, 1);
        if (fading < 2)
            return;
        UpdateState(State.WaitingForSpin);
        _wheel.TryExtraSpin(Winnings.Winnings);
    }

    protected override void OnDestroyed()
    {
        if (_wheel != null)
        {
            _wheel.CanPlayChangedEvent -= UpdateFreeSpinButton;
            _wheel.SpinEvent -= OnSpin;
            _wheel.RewardCollectedEvent -= OnRewardCollected;
        }
        base.OnDestroyed();
    }

    private void ShowWheel()
    {
        var rewards = _wheel.CurrentRewards.Rewards;
        Wheel.Show(rewards);
        OddsText.LocalizedString = Localization.Format(
            Localization.Key("equal_odds_for_all_items"), Localization.Integer(1), Localization.Integer(rewards.Count));
    }

    private void OnSpin(int index)
    {
        if (!IsOpen)
            return;

        // An event may have brought another wheel since.
        _winner = Math.Min(index, _wheel.CurrentRewards.Rewards.Count - 1);
        Wheel.Spin(_winner);
        UpdateState(State.Spinning);
    }

    private void OnStopped()
    {
        AudioManager.PlayClip(Clip.WheelOfFortuneSuccess);
        Wheel.Celebrate(CelebrationSeconds);
        if (_wheel.PendingReward?.VideoReward.Currency is { } currency)
        {
            Fountain.Sprites = [CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite];
            Fountain.StopAndClear();
            Fountain.Play();
        }
        UpdateState(State.CollectReward);

        // Nobody takes the same prize twice: the window with the film has a button for it, too.
        if (_wheel.OffersDoubling)
            this.Invoke(Collect, AdmireSeconds, realTime: true);
    }

    private void Collect()
    {
        this.CancelInvoke(Collect);
        if (_wheel.PendingReward is not { } reward)
            return;
        Winnings.Expect(reward.VideoReward.Currency);
        Application.Current.Canvases.UpdateNow();
        _wheel.CollectReward(earnSource: this);
    }

    private void OnRewardCollected(WheelOfFortuneReward reward)
    {
        if (!IsOpen || IsClosing)
            return;
        AudioManager.PlayClip(Clip.WheelOfFortuneCollect);
        Winnings.Add(reward.VideoReward.Currency);
        _transition = 0;
        UpdateState(State.Transition);
    }

    private void UpdateState(State state)
    {
        CurrentState = state;
        var (canSpin, canCollect) = (state is State.WaitingForSpin, state is State.CollectReward);
        CloseButton.Object.IsActive = canSpin;
        SpinRoot.IsActive = canSpin;
        SkipButton.Object.IsActive = state is State.Spinning;
        CollectButton.Object.IsActive = canCollect;

        // Where a film can double the prize, its window comes at once. There is time for a picture afterwards.
        _sharing?.Object.IsActive = canCollect ? !_wheel.OffersDoubling : canSpin && !Winnings.Winnings.IsEmpty;
        Title.LocalizedString = Localization.Key(state switch
        {
            State.WaitingForSpin => "wheel_try",
            State.Spinning => "wheel_spinning",
            _ => "wheel_won_this",
        });
        if (canSpin || state is State.Spinning)
            (Wheel.Shade.Darkness, Wheel.Shade.Flash, Wheel.Shade.Winner) = (0, 0, -1);
        else
            (Wheel.Shade.Darkness, Wheel.Shade.Winner) = (Disabled, _winner);
        foreach (var bar in CurrencyBars)
            bar.PlusButton.IsInteractable = canSpin;
        UpdateFreeSpinButton();
        WheelOfFortuneStateChangedEvent?.Invoke(state);
    }

    private void UpdateFreeSpinButton()
    {
        FreeSpinButton.Object.IsActive = !_wheel.IsFreeSpinOnCooldown;
        FreeSpinButton.IsInteractable = _wheel.CanFreeSpin;
        FreeSpinTimer.Object.IsActive = _wheel.IsFreeSpinOnCooldown;
        if (_wheel.IsFreeSpinOnCooldown)
            FreeSpinTimer.StartTimer(_wheel.GetNextFreeSpinTime());
        else
            FreeSpinTimer.StopTimer();
    }
}
